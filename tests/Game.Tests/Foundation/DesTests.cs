namespace Hexbanner.Tests;

public class DesTests
{
    /// <summary>Rivest's test for implementations of DES: a single wrong bit in a table changes its result.</summary>
    [Fact]
    public void EveryBitOfTheTablesIsRight()
    {
        var nothing = new byte[Des.BlockBytes];
        var block = Convert.FromHexString("9474B8E8C73BCA7D");
        for (var round = 0; round < 16; round++)
        {
            var des = new Des(block);
            // Encrypting nothing gives a block of padding, without which a single block can't be decrypted.
            block = round % 2 == 0 ? des.Encrypt(block, nothing)[..Des.BlockBytes] : des.Decrypt([.. block, .. des.Encrypt([], block)], nothing);
        }
        Assert.Equal("1B1A2DDB4C642438", Convert.ToHexString(block));
    }

    /// <summary>The example of FIPS 81.</summary>
    [Fact]
    public void BlocksAreChained() => Assert.StartsWith(
        "E5C7CDDE872BF27C43E934008C389C0F683788499A7C05F6",
        Convert.ToHexString(new Des(Convert.FromHexString("0123456789ABCDEF"))
            .Encrypt("Now is the time for all "u8, Convert.FromHexString("1234567890ABCDEF"))),
        StringComparison.Ordinal);
}
