#include "HitType.h"

#include <algorithm>

static constexpr struct {
    HitType type;
    std::string_view name;
} hitTypes[] = {
    {HitType::Click, "Click"}, {HitType::Power, "Power"}, {HitType::Neighbor, "Neighbor"}};

std::string ToText(HitType types) {
    std::string text;
    for (const auto& [type, name] : hitTypes) {
        if ((types & type) == HitType::None) continue;
        if (!text.empty()) text += ' ';
        text += name;
    }
    return text;
}

bool FromText(std::string_view text, HitType& types) {
    HitType read = HitType::None;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(' '), text.size());
        const auto word = text.substr(0, end);
        const auto known =
            std::ranges::find_if(hitTypes, [&](const auto& one) { return one.name == word; });
        if (known == std::end(hitTypes)) return false;
        read = read | known->type;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    types = read;
    return true;
}
