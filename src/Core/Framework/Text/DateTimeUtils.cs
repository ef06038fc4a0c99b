namespace Utils;

public static class DateTimeUtils
{
    public static DateTime Min(DateTime lhs, DateTime rhs) => lhs > rhs ? rhs : lhs;
    public static DateTime Max(DateTime lhs, DateTime rhs) => lhs > rhs ? lhs : rhs;
}
