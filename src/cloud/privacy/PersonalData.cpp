#include "PersonalData.h"

#include "IPersonalProperties.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/files/hash.h"
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

// Must include every value of PersonalDataEvent. Otherwise, a change of that value isn't sent.
static std::string FingerprintOf(const IPersonalProperties& p) {
    constexpr const char* version = "v1";  // change it to send the data of all players again
    return CreateMd5(p.ExternalId() + p.Email() + p.ProfileName() + p.FirstName() + p.LastName() +
                     p.DisplayName() + p.ProfileCountry() + p.AccountType() + p.AdvertisingId() +
                     p.AdvertisingIdType() + p.DeviceId() + p.IdentifierForVendor() + p.AppSetId() +
                     p.AndroidId() + version);
}

PersonalDataUpdateController::PersonalDataUpdateController(IPersonalProperties& properties,
                                                           IAnalytics& analytics,
                                                           IApplicationLifeCycleEvents& lifeCycle)
    : properties_(properties),
      analytics_(analytics),
      booted_(lifeCycle.BootCompleted.Connect([this] { Update(); })),
      resumed_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { Update(); })),
      changed_(properties.AnyValueUpdated.Connect([this] { Update(); })) {}

void PersonalDataUpdateController::Update() {
    const std::string now = FingerprintOf(properties_);
    if (now == fingerprint_.Load()) return;
    fingerprint_.Save(now);
    analytics_.LogEvent(PersonalDataEvent(properties_));
}

// ---------------------------------------------------------------- the event
static std::optional<std::string> NulloptIfEmpty(std::string value) {
    return value.empty() ? std::nullopt : std::optional(std::move(value));
}

PersonalDataEvent::PersonalDataEvent(const IPersonalProperties& p)
    : ProfileName(NulloptIfEmpty(p.ProfileName())),
      FirstName(NulloptIfEmpty(p.FirstName())),
      LastName(NulloptIfEmpty(p.LastName())),
      DisplayName(NulloptIfEmpty(p.DisplayName())),
      Email(NulloptIfEmpty(p.Email())),
      ProfileCountry(NulloptIfEmpty(p.ProfileCountry())),
      AdvertisingId(NulloptIfEmpty(p.AdvertisingId())),
      AdvertisingIdType(NulloptIfEmpty(p.AdvertisingIdType())),
      ExternalId(NulloptIfEmpty(p.ExternalId())),
      AccountType(NulloptIfEmpty(p.AccountType())),
      DeviceId(p.DeviceId()),
      IdentifierForVendor(NulloptIfEmpty(p.IdentifierForVendor())),
      AppSetId(NulloptIfEmpty(p.AppSetId())),
      AndroidId(NulloptIfEmpty(p.AndroidId())) {}

EventInfo PersonalDataEvent::Info() const {
    return {.name = "personalData",
            .description = "The player's personal data, whenever it has changed"};
}

void PersonalDataEvent::Members(MemberList& m) {
    constexpr auto personal = Mark::Personal;
    m("ProfileName", ProfileName, {"The name that the player gave the profile", personal});
    m("FirstName", FirstName, {"From the account that the player has signed in with", personal});
    m("LastName", LastName, {"From the account that the player has signed in with", personal});
    m("DisplayName", DisplayName,
      {"From the account that the player has signed in with", personal});
    m("Email", Email, {"From the account that the player has signed in with", personal});
    m("ProfileCountry", ProfileCountry, {"Where the profile was made", personal});
    m("AdvertisingId", AdvertisingId, {"The machine's id for advertising", personal});
    m("AdvertisingIdType", AdvertisingIdType, {"The kind of the id for advertising", personal});
    m("ExternalId", ExternalId, {"The player's id at the sign-in", personal});
    m("AccountType", AccountType, "The way in which the player has signed in");
    m("DeviceId", DeviceId, personal);
    m("IdentifierForVendor", IdentifierForVendor, personal);
    m("AppSetId", AppSetId, personal);
    m("AndroidId", AndroidId, personal);
}

void AddPersonalDataEvents(EventClasses& events) { events.Add<PersonalDataEvent>(); }
