using Xunit.Abstractions;

namespace Hexbanner.Tests;

/// <summary>
/// The runner would shuffle the classes anew each time: what one leaves behind would break another one only now and then.
/// </summary>
public sealed class SameOrder : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderBy(collection => collection.DisplayName, StringComparer.Ordinal);
}
