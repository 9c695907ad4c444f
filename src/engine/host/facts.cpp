#include "facts.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"

void HostFacts::Members(MemberList& m) {
    m("version", version);
    m("versionNumber", versionNumber);
    m("deviceId", deviceId);
    m("manufacturer", manufacturer);
    m("model", model);
    m("operatingSystem", operatingSystem);
    m("processor", processor);
    m("processors", processors);
    m("processorSpeed", processorSpeed, "MHz");
    m("memory", memory, "MB");
    m("freeMemory", freeMemory, "MB");
    m("battery", battery, "0 to 1");
    m("hasBattery", hasBattery);
    m("network", network);
    m("language", language);
    m("country", country);
    m("timeZone", timeZone);
    m("clockAhead", clockAhead, "seconds");
    m("notchLeft", notch.left, "pixels");
    m("notchTop", notch.top, "pixels");
    m("notchRight", notch.right, "pixels");
    m("notchBottom", notch.bottom, "pixels");
    m("dotsPerInch", dotsPerInch);
    m("refreshRate", refreshRate);
    m("canVibrate", canVibrate);
    m("pictures", pictures, "a folder");
}

namespace {
// Sets the member with this name.
struct FactSetter final : MemberList {
    FactSetter(std::string_view name, const std::string& value) : name(name), value(value) {}

    void VisitMember(std::string_view member, void* place, const MemberType& type,
                     const MemberNote&) override {
        known += (known.empty() ? "" : ", ") + std::string(member);
        if (member != name) return;
        found = true;
        fits = ReadWord(value, type, place).empty();
    }

    const std::string_view name;
    const std::string& value;
    std::string known;
    bool found = false, fits = false;
};
}  // namespace

std::string FactOverrides::Add(std::string name, std::string value) {
    HostFacts facts;
    FactSetter setter(name, value);
    facts.Members(setter);
    if (!setter.found) return Format("There is no fact \"{0}\", only {1}", name, setter.known);
    if (!setter.fits) return Format("The fact {0} can't be \"{1}\"", name, value);
    all_.emplace_back(std::move(name), std::move(value));
    return {};
}

void FactOverrides::Apply(HostFacts& facts) const {
    for (const auto& [name, value] : all_) {
        FactSetter setter(name, value);
        facts.Members(setter);
    }
}
