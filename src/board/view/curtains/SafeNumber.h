// A number for physics that is only for show. If a template sets it to something that isn't a
// finite number, or isn't above 0 where it must be, this logs a warning and keeps the default.
#pragma once
#include <string>
#include <string_view>

class MemberList;

struct SafeNumber {
    enum Range { Any, AboveZero };

    SafeNumber(float number, Range range = Any) : value(number), range(range) {}
    operator float() const { return value; }

    float value;
    Range range;
};

std::string ToText(const SafeNumber& number);
bool FromText(std::string_view text, SafeNumber& number, MemberList&);
