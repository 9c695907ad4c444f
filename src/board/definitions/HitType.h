// The kinds of attack. The hitFlags of a piece never exclude attacks of type None.
#pragma once
#include <string>

enum class HitType { None = 0, Click = 1, Power = 2, Neighbor = 4 };

constexpr HitType operator|(HitType a, HitType b) { return HitType(int(a) | int(b)); }
constexpr HitType operator&(HitType a, HitType b) { return HitType(int(a) & int(b)); }

std::string ToText(HitType types);  // "Click Power"
bool FromText(std::string_view text, HitType& types);
