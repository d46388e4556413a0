// What saves ask of the clans' ladder, until it lands itself: delete this file then.
namespace Hexbanner;

public static class ClansPopupTop { public static void ClearCache() { } }
