/*
 * Checks the life of an effect and its cookies, each of which stands for one application. Small
 * test classes write their callbacks into a shared list, so one string shows both which callbacks
 * ran and in what order. The last two tests cover the combined icon and the duration of cookies
 * made by real builders.
 */
namespace Hexbanner.Tests;

public class CookieTests
{
    private readonly List<string> calls = [];

    /// <summary>
    /// Logs a plus when it is added and a minus when it is removed, followed by its name.
    /// </summary>
    private sealed class Cookie(List<string> calls, string name) : CreatureStackEffectCookie
    {
        public override string? id => null;
        public override void OnAdded() => calls.Add("+" + name);
        public override void OnRemoved() => calls.Add("-" + name);
    }

    private sealed class Effect(List<string> calls) : CookieEffect<Cookie>
    {
        public override string? id => null;
        public override CreatureStackEffectType type => CreatureStackEffectType.Casted;
        public override void Activate() => calls.Add("on");
        public override void Deactivate() => calls.Add("off");
    }

    private sealed class OtherCookie : CreatureStackEffectCookie
    {
        public override string? id => null;
    }

    [Fact]
    public void AnEffectIsActiveFromItsFirstToItsLastApplication()
    {
        var effect = new Effect(calls);
        Cookie a = new(calls, "a"), b = new(calls, "b");
        // Cleaning an effect without cookies must not deactivate it, so no "off" precedes the "on"
        // in the log.
        effect.Clean();
        effect.AddCookie(a);
        effect.AddCookie(b);
        effect.RemoveCookie(a);
        // Removing a cookie twice, or null, is ignored: the log has a single "-a" and the effect
        // stays active because of b.
        effect.RemoveCookie(a);
        effect.RemoveCookie(null);
        effect.AddCookie(a);
        Assert.Equal("on +a +b -a +a", string.Join(' ', calls));
        calls.Clear();
        effect.Clean();
        // Cookies leave in the order of the list, where a now stands behind b because it was added
        // again; "off" follows the last one.
        Assert.Equal("-b -a off", string.Join(' ', calls));
        Assert.Equal((false, null, null), (effect.isActive, a.effect, b.effect));
    }

    [Fact]
    public void InvalidApplicationsThrowAndChangeNothing()
    {
        var effect = new Effect(calls);
        Assert.Equal("cookie", Assert.Throws<ArgumentNullException>(() => effect.AddCookie(null!)).ParamName);
        // The effect accepts only its own type of cookie and must reject others before Activate
        // runs, or the log would contain "on".
        Assert.Throws<InvalidCastException>(() => effect.AddCookie(new OtherCookie()));
        Assert.Empty(calls);
        Assert.False(effect.isActive);
    }

    [Theory]
    [InlineData("", CreatureStackEffectIndication.None)]
    [InlineData("0 0", CreatureStackEffectIndication.None)]
    [InlineData("2 0 2", CreatureStackEffectIndication.Negative)]
    [InlineData("1 0 2", CreatureStackEffectIndication.Both)]
    public void TheIconCombinesPositiveAndNegativeApplications(string marks, CreatureStackEffectIndication expected)
    {
        var effect = new Effect(calls);
        // The digits are the numeric values of the indication. They combine instead of adding up:
        // two negative marks stay Negative, while 1 and 2 give Both. Dropping empty entries lets
        // the empty string mean no cookies.
        foreach (var mark in marks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            effect.AddCookie(new Cookie(calls, "") { indication = (CreatureStackEffectIndication)int.Parse(mark) });
        Assert.Equal(expected, effect.GetIndication());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    public void ApplicationsEndAfterTheirDuration(int turns, int expected)
    {
        foreach (var builder in new CreatureStackEffectBuilder[]
            { new AttackEffect { turns = turns }, new VeilEffect { turns = turns }, new BurnEffect { turns = turns } })
        {
            var cookie = builder.CreateEffectCookie()!;
            var lived = 0;
            // A turn passes before the first check, so durations of 0 and 1 both last one turn.
            // The limit of 10 ends the loop if a cookie never expires.
            do
            {
                cookie.OnNewTurn();
                lived++;
            }
            while (!cookie.IsOver() && lived < 10);
            Assert.Equal(expected, lived);
        }
    }
}
