/*
 * Reads a whole file into memory; errors reach the caller as exceptions.
 */
namespace Hexbanner;

public static class QvFile
{
    public static byte[] ReadAllBytes(string fileName) => File.ReadAllBytes(fileName);
}
