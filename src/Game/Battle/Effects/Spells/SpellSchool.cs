namespace Hexbanner;

/// <summary>A spell's name begins with its school and a point.</summary>
public enum SpellSchool { None, Ice, Fire, Courage, Darkness, Nature, Rage, Mystics }
