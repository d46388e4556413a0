namespace Hexbanner;

/// <summary>The first part of a spell's name, before the dot.</summary>
public enum SpellSchool { None, Ice, Fire, Courage, Darkness, Nature, Rage, Mystics }
