// What the game may know of the machine that it runs on. The host writes it and keeps it true;
// tests write it too, and --fact replaces single values.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <vector>

NAMED_ENUM(Network, None, Carrier, Local)

struct HostFacts {
    std::string version;    // of the program
    int versionNumber = 1;  // grows with each release

    std::string deviceId;  // the same for as long as the player's data lives
    std::string manufacturer, model, operatingSystem;
    std::string processor;                   // its name
    int processors = 1, processorSpeed = 0;  // MHz
    int memory = 0, freeMemory = 0;          // MB
    float battery = 1;  // of a full charge; a machine without one counts as full
    bool hasBattery = false;
    Network network = Network::None;

    std::string language = "en";  // as in "en", "de", "zh"
    std::string country = "US";
    std::string timeZone = "UTC";  // as in "Europe/Berlin"
    std::int64_t clockAhead = 0;   // seconds: the game starts as if it had been closed for so long

    // The window, in pixels; --size sets it.
    float width = 0, height = 0;
    Margins notch;  // what is hidden at the edges: nothing to touch or read may lie there
    float dotsPerInch = 96;
    int refreshRate = 60;
    bool canVibrate = false;

    std::string pictures;  // the folder in which the player keeps them

    void Members(MemberList& m);
    Vector2 ScreenSize() const { return {width, height}; }
    Rect SafeArea() const {
        return {notch.left, notch.bottom, width - notch.left - notch.right,
                height - notch.top - notch.bottom};
    }
};

inline HostFacts hostFacts;

// Values of --fact: they hold whatever the machine says.
class ReplacedFacts {
public:
    // What is wrong with them, as a sentence; empty if nothing is.
    std::string Add(std::string name, std::string value);
    void Apply(HostFacts& facts) const;

private:
    std::vector<std::pair<std::string, std::string>> all_;
};
