// A number for the physics of what is only seen: nothing else may get in there. What is no number,
// or isn't above 0 where it has to be, leaves the default, and the log has a line about it.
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
