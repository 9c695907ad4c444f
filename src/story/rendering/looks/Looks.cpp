#include "Looks.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"

#include <algorithm>

NAMED_ENUM(LookSwitch, on, off)

Looks::Looks(Commands& commands) : commands_(commands) {
    commands.Add(
        "Looks.Switch", "Turns something on or off that only makes the game more beautiful",
        {{"what", [this] { return Names(); }}, {"switch"}},
        [this](std::string what, LookSwitch wanted) { Switch(what, wanted == LookSwitch::on); });
    commands.Add("Looks.Print", "Prints a line for each thing of Looks.Switch", [this] {
        for (const ILook* const look : looks_)
            for (const std::string& line : look->Describe()) PrintLine(line);
    });
}

std::vector<std::string> Looks::Names() const {
    std::vector<std::string> names;
    for (const ILook* const look : looks_) names.push_back(look->Name());
    return names;
}

void Looks::Switch(const std::string& name, bool on) const {
    const auto look = std::ranges::find(looks_, name, &ILook::Name);
    if (look == looks_.end()) return commands_.Fail(Format("There is no look \"{0}\"", name));
    (*look)->Switch(on);
}
