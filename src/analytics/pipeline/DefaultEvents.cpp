/*
 * Describes the default events to the rest of analytics and fills in the device data. Info gives
 * an event's name and category, and Members ties each parameter name to its field, with a mark on
 * personal data. AddDefaultEvents registers the classes, so that they can be found by name and
 * made without arguments. ClientDeviceEvent collects its values from ISystemInfo and hostFacts,
 * and sends some of them through ClientDeviceEventUtils to bring them into a fixed form.
 */
#include "DefaultEvents.h"

#include "analytics/events/EventClasses.h"
#include "engine/host/facts.h"
#include "engine/host/system_language.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "foundation/time/date.h"
#include "persistence/device/ISystemInfo.h"

#include <algorithm>
#include <cstdlib>

static constexpr const char* ownCategory = "KorvaneAnalytics";

// lastSessionId may be nullopt, but the duration and the count are set in either case.
GameStartedUnregisteredDevice::GameStartedUnregisteredDevice(
    std::string deviceId, std::optional<std::string> lastSessionId, double sessionDuration,
    int lastSessionSummedCount)
    : DeviceId(std::move(deviceId)),
      LastSessionId(std::move(lastSessionId)),
      LastSessionDuration(sessionDuration),
      LastSessionTotalEvents(lastSessionSummedCount) {}

// Model and DeviceModel come from different sources, so they can differ. The operating system is
// given twice, as a fixed name and as the host's own text. Now and UtcNow are two separate
// readings of the clock, so their difference can miss the full hour by a fraction of a second;
// GetTimezoneOffset evens that out. TypeAllocationCode isn't set here.
ClientDeviceEvent::ClientDeviceEvent(const ISystemInfo& systemInfo)
    : Model(systemInfo.GetModel()),
      Device(systemInfo.GetDevice()),
      DeviceName(hostFacts.model),
      DeviceType("PC"),
      DeviceModel(hostFacts.model),
      OperatingSystem(
          ClientDeviceEventUtils::GetOperatingSystem(hostFacts.operatingSystem, hostFacts.model)),
      OperatingSystemVersion(""),
      OperatingSystemVellum(hostFacts.operatingSystem),
      Manufacturer(systemInfo.GetManufacturer()),
      TimezoneOffset(ClientDeviceEventUtils::GetTimezoneOffset(
          (DateTime::Now() - DateTime::UtcNow()).TotalSeconds())),
      DeviceLanguageCode(ClientDeviceEventUtils::GetDeviceLanguageCode(
          int(SystemLanguageOf(hostFacts.language, hostFacts.country)))),
      AdTrackingEnabled(systemInfo.GetAdTrackingEnabled()),
      AvailableInternalStorage(-1.0),
      TotalInternalStorage(-1.0),
      AvailableExternalStorage(-1.0),
      TotalExternalStorage(-1.0),
      TrackingAuthorizationStatus("NotSupported"),
      Store("google"),
      InstallerName("") {}

// ---------------------------------------------------------------- names
EventInfo GameStartedUnregisteredDevice::Info() const {
    // The one event here without ownCategory; it sets unregisteredDevice instead.
    return {.name = "gameStartedUnregisteredDevice", .unregisteredDevice = true};
}
// This event has no parameters, so it needs no Members of its own.
EventInfo GameEndedEvent::Info() const { return {.name = "gameEnded", .category = ownCategory}; }
EventInfo GameCrashedLastSessionEvent::Info() const {
    return {.name = "gameCrashedLastSession", .category = ownCategory};
}
EventInfo NewPlayerEvent::Info() const { return {.name = "newPlayer", .category = ownCategory}; }
EventInfo UserIdChangedEvent::Info() const {
    return {.name = "userIdChanged", .category = ownCategory};
}
EventInfo GameStartedEvent::Info() const {
    return {.name = "gameStarted", .category = ownCategory};
}
EventInfo ClientDeviceEvent::Info() const {
    return {.name = "clientDevice", .category = ownCategory};
}
EventInfo RequiredParamMissing::Info() const {
    return {.name = "requiredParamMissing", .category = ownCategory};
}

// These names are what the console command accepts as keys and what records are described with, so
// a renamed field should keep its text here.
void GameStartedUnregisteredDevice::Members(MemberList& m) {
    m("DeviceId", DeviceId, Mark::Personal);
    m("LastSessionId", LastSessionId);
    m("LastSessionDuration", LastSessionDuration);
    m("LastSessionTotalEvents", LastSessionTotalEvents);
}

void GameCrashedLastSessionEvent::Members(MemberList& m) {
    m("CrashedSessionId", CrashedSessionId);
}
void NewPlayerEvent::Members(MemberList& m) { m("Store", Store); }
// The earlier user id is marked as personal, as is DeviceId above.
void UserIdChangedEvent::Members(MemberList& m) { m("LastUserId", LastUserId, Mark::Personal); }

void GameStartedEvent::Members(MemberList& m) {
    m("PackageName", PackageName);
    m("IsFirstSession", IsFirstSession);
    m("ColdBooted", ColdBooted);
    m("Store", Store);
}

void ClientDeviceEvent::Members(MemberList& m) {
    m("Model", Model);
    m("Device", Device);
    m("DeviceName", DeviceName);
    m("DeviceType", DeviceType);
    m("DeviceModel", DeviceModel);
    m("OperatingSystem", OperatingSystem);
    m("OperatingSystemVersion", OperatingSystemVersion);
    m("OperatingSystemVellum", OperatingSystemVellum);
    m("Manufacturer", Manufacturer);
    m("TimezoneOffset", TimezoneOffset);
    m("DeviceLanguageCode", DeviceLanguageCode);
    m("AdTrackingEnabled", AdTrackingEnabled);
    m("AvailableInternalStorage", AvailableInternalStorage);
    m("TotalInternalStorage", TotalInternalStorage);
    m("AvailableExternalStorage", AvailableExternalStorage);
    m("TotalExternalStorage", TotalExternalStorage);
    m("TrackingAuthorizationStatus", TrackingAuthorizationStatus);
    m("Store", Store);
    m("InstallerName", InstallerName);
    m("TypeAllocationCode", TypeAllocationCode);
}

void RequiredParamMissing::Members(MemberList& m) {
    m("MissingEventName", MissingEventName);
    m("MissingParamName", MissingParamName);
    m("MissingEventType", MissingEventType);
}

// An event that is missing from this list isn't registered here, even if its struct is complete.
void AddDefaultEvents(EventClasses& events) {
    events.Add<GameStartedUnregisteredDevice>();
    events.Add<GameEndedEvent>();
    events.Add<GameCrashedLastSessionEvent>();
    events.Add<NewPlayerEvent>();
    events.Add<UserIdChangedEvent>();
    events.Add<GameStartedEvent>();
    events.Add<ClientDeviceEvent>();
    events.Add<RequiredParamMissing>();
}

// ---------------------------------------------------------------- device data
std::string ClientDeviceEventUtils::GetOperatingSystem(std::string_view description,
                                                       std::string_view deviceModel) {
    // Makes the search ignore case. The unsigned char matters, because toupper isn't defined for
    // negative values.
    const auto upper = [](std::string_view text) {
        std::string result(text);
        std::ranges::transform(result, result.begin(),
                               [](unsigned char c) { return char(std::toupper(c)); });
        return result;
    };
    // The first row whose left text occurs in the description wins, so the order counts. "Mac OS
    // X" has a space and doesn't contain "OSX", but the "MAC" row still turns it into "OSX".
    static constexpr std::pair<const char*, const char*> names[] = {
        {"WINDOWS", "WINDOWS"}, {"OSX", "OSX"},         {"MAC", "OSX"},
        {"IOS", "IOS"},         {"IPHONE", "IOS"},      {"IPAD", "IOS"},
        {"LINUX", "LINUX"},     {"ANDROID", "ANDROID"}, {"BLACKBERRY", "BLACKBERRY"}};
    const std::string text = upper(description);
    for (const auto& [part, name] : names) {
        if (!text.contains(part)) continue;
        // The device model matters for Android alone: with "Amazon" in it, in any case, the result
        // is "FIREOS".
        return name == std::string_view("ANDROID") && upper(deviceModel).contains("AMAZON")
                   ? "FIREOS"
                   : name;
    }
    return "UNKNOWN";
}

std::string ClientDeviceEventUtils::GetTimezoneOffset(double secondsFromUtc) {
    // The extra second, away from zero, keeps a difference that is slightly short from losing an
    // hour when int cuts off the fraction: 3599.9 becomes 3600.9 and gives 1. A half hour is
    // dropped, so 19800 seconds give 5.
    const int hours = int((secondsFromUtc + (secondsFromUtc < 0 ? -1 : 1)) / 3600);
    // The sign is written separately and the number padded to two digits: -18000 seconds give
    // "-05". Less than an hour behind UTC gives "+00", as hours is 0.
    return Format("{0}{1:D2}", hours < 0 ? "-" : "+", std::abs(hours));
}

std::string ClientDeviceEventUtils::GetDeviceLanguageCode(int systemLanguage) {
    // Two letters for each SystemLanguage, in its order. Later languages are reported as "en", even
    // ChineseTraditional.
    static constexpr std::string_view codes =
        "afareubebgcazhcsdanlenetfofifrdeelhehuisiditjakolvltnnplptrorusrskslessvthtrukvizh";
    // The table holds 41 codes, for 0 to 40. Language 14 starts at position 28 and gives "fr",
    // while -1 and 41 give "en". A longer table needs a higher limit here.
    return systemLanguage < 0 || systemLanguage > 40
               ? "en"
               : std::string(codes.substr(std::size_t(systemLanguage) * 2, 2));
}
