// Facts about the machine that the game runs on. The host sets them and keeps them up to date.
// Tests can also set them, and --fact replaces single values.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <vector>

NAMED_ENUM(Network, None, Carrier, Local)

struct HostFacts {
    std::string version;    // of the program
    int versionNumber = 1;  // grows with each release

    std::string deviceId;  // stays the same until the preferences are lost
    std::string manufacturer, model, operatingSystem;
    std::string processor;                   // its name
    int processors = 1, processorSpeed = 0;  // MHz
    int memory = 0, freeMemory = 0;          // MB
    float battery = 1;                       // 0 to 1; 1 without a battery
    bool hasBattery = false;
    Network network = Network::None;

    std::string language = "en";  // as in "en", "de", "zh"
    std::string country = "US";
    std::string timeZone = "UTC";  // as in "Europe/Berlin"
    std::int64_t clockAhead = 0;  // seconds; the game starts as if it had been closed for that long

    // The size of the game's part of the window, in pixels.
    float width = 0, height = 0;
    Margins notch;  // hidden edges: nothing to touch or read may be there
    float dotsPerInch = 96;
    int refreshRate = 60;
    bool canVibrate = false;

    std::string pictures;  // the player's folder for pictures

    void Members(MemberList& m);
    Vector2 ScreenSize() const { return {width, height}; }
    Rect SafeArea() const {
        return {notch.left, notch.bottom, width - notch.left - notch.right,
                height - notch.top - notch.bottom};
    }
};

inline HostFacts hostFacts;

// The values given with --fact. They replace those of the machine.
class FactOverrides {
public:
    // Returns what is wrong, as a sentence, or an empty string.
    std::string Add(std::string name, std::string value);
    void Apply(HostFacts& facts) const;

private:
    std::vector<std::pair<std::string, std::string>> all_;
};
