#include "PersonalProperties.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "liveops/outreach/ITrackingStatus.h"
#include "persistence/device/ISystemInfo.h"

PersonalProperties::PersonalProperties(IAccount& account, const ISystemInfo& systemInfo,
                                       ITrackingStatus& trackingStatus)
    : account_(account),
      systemInfo_(systemInfo),
      loggedIn_(account.LoggedIn.Connect([this] { AnyValueUpdated.Raise(); })),
      loggedOut_(account.LoggedOut.Connect([this] { AnyValueUpdated.Raise(); })),
      profileSynced_(account.ProfileSynced.Connect([this] { AnyValueUpdated.Raise(); })),
      trackingChanged_(
          trackingStatus.OnStatusChanged.Connect([this](auto) { AnyValueUpdated.Raise(); })) {}

ExternalUser PersonalProperties::User() const {
    return account_.GetExternalUser().value_or(ExternalUser());
}

std::string PersonalProperties::ProfileName() const { return account_.GetProfile().Name; }
std::string PersonalProperties::ProfileCountry() const { return account_.GetProfile().Country; }
std::string PersonalProperties::AdvertisingId() const { return systemInfo_.GetAdvertisingId(); }
std::string PersonalProperties::AdvertisingIdType() const {
    return systemInfo_.GetAdvertisingIdType();
}
std::string PersonalProperties::DeviceId() const { return systemInfo_.GetDeviceId(); }
std::string PersonalProperties::IdentifierForVendor() const { return systemInfo_.GetIfv(); }
std::string PersonalProperties::AppSetId() const { return systemInfo_.GetAppSetId(); }
std::string PersonalProperties::AndroidId() const { return systemInfo_.GetAndroidId(); }
