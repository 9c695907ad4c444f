#include "SpinnerPivot.h"

#include "foundation/records/members.h"

#include <algorithm>
#include <cctype>

void SpinnerPivot::Members(MemberList& m) { m("transform", transform_); }

Node* CharacterSpinnerPivot::FindRig(const Node& character) {
    constexpr std::string_view rig = "rig";
    const auto small = [](char c) { return char(std::tolower(static_cast<unsigned char>(c))); };
    for (Node* const child : character.Children())
        if (!std::ranges::search(child->name, rig, {}, small).empty()) return child;
    return nullptr;
}
