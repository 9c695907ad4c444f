#include "date.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <cstdio>

namespace {
constexpr std::array<std::string_view, 12> monthNames = {
    "January", "February", "March",     "April",   "May",      "June",
    "July",    "August",   "September", "October", "November", "December"};
constexpr std::array<std::string_view, 7> dayNames = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                      "Thursday", "Friday", "Saturday"};

// One part of a pattern: a run of the same letter, or literal text.
struct Place {
    char letter = 0;
    int length = 0;
    std::string_view text;
};

Place NextPlace(std::string_view& pattern) {
    const char first = pattern[0];
    const auto take = [&](std::size_t from, std::size_t length, std::size_t all) {
        const std::string_view text = pattern.substr(from, length);
        pattern.remove_prefix(std::min(all, pattern.size()));
        return text;
    };
    if (first == '\'' || first == '"') {
        const std::size_t end = std::min(pattern.find(first, 1), pattern.size());
        return {0, 0, take(1, end - 1, end + 1)};
    }
    if (!std::string_view("dfFhHKmMstyz").contains(first)) return {0, 0, take(0, 1, 1)};
    const std::size_t length = std::min(pattern.find_first_not_of(first), pattern.size());
    take(0, length, length);
    return {first, int(length), {}};
}

struct CalendarFields {
    int year = 1, month = 1, day = 1, weekday = -1;
    int hour = 0, minute = 0, second = 0, fraction = 0;  // of a second, in ticks
};

CalendarFields FieldsOf(DateTime date) {
    using namespace std::chrono;
    const std::int64_t seconds = date.ticks / TimeSpan::ticksPerSecond;
    const sys_days day = sys_days(year(1) / 1 / 1) + days(seconds / 86400);
    const year_month_day names = day;
    const int inDay = int(seconds % 86400);
    return {int(names.year()),
            int(unsigned(names.month())),
            int(unsigned(names.day())),
            int(weekday(day).c_encoding()),
            inDay / 3600,
            inDay / 60 % 60,
            inDay % 60,
            int(date.ticks % TimeSpan::ticksPerSecond)};
}

void AppendNumber(std::string& out, int number, int digits) {
    char room[16];
    out.append(room, std::snprintf(room, sizeof room, "%0*d", digits, number));
}

void AppendName(std::string& out, std::string_view name, int length) {
    out += length == 3 ? name.substr(0, 3) : name;
}

// "+02", or "+02:00" if the pattern has three letters.
void AppendZone(std::string& out, DateTime date, int length) {
    const int minutes = int((date - date.ToUtc()).Seconds() / 60);
    out += minutes < 0 ? '-' : '+';
    AppendNumber(out, std::abs(minutes) / 60, std::min(length, 2));
    if (length < 3) return;
    out += ':';
    AppendNumber(out, std::abs(minutes) % 60, 2);
}

void AppendFraction(std::string& out, int fraction, Place place) {
    char room[16];
    std::snprintf(room, sizeof room, "%07d", fraction);
    std::string_view digits(room, std::min(place.length, 7));
    if (place.letter == 'F') digits = digits.substr(0, digits.find_last_not_of('0') + 1);
    out += digits;
}

void AppendPlace(std::string& out, DateTime date, const CalendarFields& f, Place place) {
    const int length = place.length, digits = std::min(length, 2);
    switch (place.letter) {
        case 'y': AppendNumber(out, length < 3 ? f.year % 100 : f.year, length); break;
        case 'M':
            if (length > 2)
                AppendName(out, monthNames[f.month - 1], length);
            else
                AppendNumber(out, f.month, length);
            break;
        case 'd':
            if (length > 2)
                AppendName(out, dayNames[f.weekday], length);
            else
                AppendNumber(out, f.day, length);
            break;
        case 'H': AppendNumber(out, f.hour, digits); break;
        case 'h': AppendNumber(out, f.hour % 12 ? f.hour % 12 : 12, digits); break;
        case 'm': AppendNumber(out, f.minute, digits); break;
        case 's': AppendNumber(out, f.second, digits); break;
        case 't': out += std::string_view(f.hour < 12 ? "AM" : "PM").substr(0, digits); break;
        case 'f':
        case 'F': AppendFraction(out, f.fraction, place); break;
        case 'z': AppendZone(out, date, length); break;
        case 'K':
            if (date.kind == DateTime::Kind::Utc) out += 'Z';
            if (date.kind == DateTime::Kind::Local) AppendZone(out, date, 3);
            break;
        default: out += place.text;
    }
}

class DateReader {
public:
    explicit DateReader(std::string_view text) : rest_(text) {}

    std::optional<DateTime> Read(std::string_view pattern) {
        while (!pattern.empty()) {
            const Place place = NextPlace(pattern);
            const bool pointOfNothing =
                place.text == "." && pattern.starts_with('F') && !rest_.starts_with('.');
            if (!pointOfNothing && !ReadField(place)) return {};
        }
        if (!rest_.empty()) return {};
        return Result();
    }

private:
    bool Text(std::string_view text) {
        if (!rest_.starts_with(text)) return false;
        rest_.remove_prefix(text.size());
        return true;
    }

    // A single letter reads one or two digits; several letters read exactly that many digits.
    bool ReadNumber(int& number, int letters) {
        const std::string_view digits = rest_.substr(0, letters == 1 ? 2 : letters);
        const auto [end, error] = std::from_chars(digits.begin(), digits.end(), number);
        const int length = int(end - digits.begin());
        if (error != std::errc() || length < letters || digits[0] == '-') return false;
        rest_.remove_prefix(length);
        return true;
    }

    template <std::size_t size>
    bool Name(int& index, const std::array<std::string_view, size>& names, int length) {
        for (index = 0; index < int(size); ++index)
            if (Text(length == 3 ? names[index].substr(0, 3) : names[index])) return true;
        return false;
    }

    bool Fraction(Place place) {
        const std::size_t end = std::min(rest_.find_first_not_of("0123456789"), rest_.size());
        if (place.letter == 'f' && end != std::size_t(place.length)) return false;
        std::string digits(rest_.substr(0, std::min<std::size_t>(end, 7)));
        digits.resize(7, '0');
        std::from_chars(digits.data(), digits.data() + 7, at_.fraction);
        rest_.remove_prefix(end);
        return true;
    }

    bool Zone(int length) {
        const int sign = Text("-") ? -1 : Text("+") ? 1 : 0;
        int hours = 0, minutes = 0;
        if (!sign || !ReadNumber(hours, std::min(length, 2))) return false;
        if (length > 2 && (Text(":"), !ReadNumber(minutes, 2))) return false;
        zone_ = sign * (hours * 60 + minutes);
        return true;
    }

    bool ReadField(Place place) {
        const int length = place.length;
        switch (place.letter) {
            case 'y': return ReadNumber(at_.year, length) && (at_.year += length < 3 ? 2000 : 0);
            case 'M':
                if (length < 3) return ReadNumber(at_.month, length);
                return Name(at_.month, monthNames, length) && ++at_.month;
            case 'd':
                return length < 3 ? ReadNumber(at_.day, length)
                                  : Name(at_.weekday, dayNames, length);
            case 'H':
            case 'h': return ReadNumber(at_.hour, length);
            case 'm': return ReadNumber(at_.minute, length);
            case 's': return ReadNumber(at_.second, length);
            case 't':
                afternoon_ = rest_.starts_with('P');
                if (at_.hour == 12) at_.hour = 0;
                return Text(std::string_view(*afternoon_ ? "PM" : "AM").substr(0, length));
            case 'f':
            case 'F': return Fraction(place);
            case 'z': return Zone(length);
            case 'K':
                if (Text("Z"))
                    zone_ = 0;
                else if (rest_.starts_with('+') || rest_.starts_with('-'))
                    return Zone(3);
                return true;
            default: return Text(place.text);
        }
    }

    std::optional<DateTime> Result() const {
        const int hour = at_.hour + (afternoon_.value_or(false) ? 12 : 0);
        const std::chrono::year_month_day day(
            std::chrono::year(at_.year), std::chrono::month(at_.month), std::chrono::day(at_.day));
        if (!day.ok() || at_.year < 1 || hour > 23 || at_.minute > 59 || at_.second > 59) return {};
        DateTime date = DateTime::On(at_.year, at_.month, at_.day, hour, at_.minute, at_.second);
        date.ticks += at_.fraction;
        if (at_.weekday >= 0 && at_.weekday != FieldsOf(date).weekday) return {};
        if (!zone_) return date;
        date = date - TimeSpan::FromSeconds(*zone_ * 60);
        return DateTime{date.ticks, DateTime::Kind::Utc}.ToLocal();
    }

    std::string_view rest_;
    CalendarFields at_;
    std::optional<bool> afternoon_;
    std::optional<int> zone_;  // minutes ahead of universal time
};
}  // namespace

std::string ToText(DateTime date, std::string_view pattern) {
    const CalendarFields fields = FieldsOf(date);
    std::string out;
    while (!pattern.empty()) AppendPlace(out, date, fields, NextPlace(pattern));
    return out;
}

std::optional<DateTime> ParseDate(std::string_view text, std::string_view pattern) {
    return DateReader(text).Read(pattern);
}

std::string ToText(DateTime date) { return ToText(date, "MM/dd/yyyy HH:mm:ss"); }

bool FromText(std::string_view text, DateTime& date) {
    constexpr std::string_view patterns[] = {
        "M/d/yyyy H:mm:ss",    "M/d/yyyy H:mm",         "M/d/yyyy",
        "M/d/yyyy h:mm:ss tt", "yyyy-M-d'T'H:mm:ss.FK", "yyyy-M-d'T'H:mmK",
        "yyyy-M-d H:mm:ss.FK", "yyyy-M-d H:mm",         "yyyy-M-d"};
    for (const std::string_view pattern : patterns)
        if (const auto read = ParseDate(text, pattern)) {
            date = *read;
            return true;
        }
    return false;
}
