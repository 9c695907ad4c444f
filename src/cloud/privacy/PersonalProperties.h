#pragma once
#include "IPersonalProperties.h"
#include "cloud/users/IExternalAccount.h"

struct IAccount;
struct ISystemInfo;
struct ITrackingStatus;

// Stores nothing, but looks each value up when it's read.
class PersonalProperties : public IPersonalProperties {
public:
    PersonalProperties(IAccount& account, const ISystemInfo& systemInfo,
                       ITrackingStatus& trackingStatus);

    std::string ProfileName() const override;
    std::string ProfileCountry() const override;
    std::string ExternalId() const override { return User().Id; }
    std::string Email() const override { return User().Email; }
    std::string FirstName() const override { return User().FirstName; }
    std::string LastName() const override { return User().LastName; }
    std::string DisplayName() const override { return User().DisplayName; }
    std::string AccountType() const override { return User().AccountType; }
    std::string AdvertisingId() const override;
    std::string AdvertisingIdType() const override;
    std::string DeviceId() const override;
    std::string IdentifierForVendor() const override;
    std::string AppSetId() const override;
    std::string AndroidId() const override;

private:
    ExternalUser User() const;

    const IAccount& account_;
    const ISystemInfo& systemInfo_;
    const Connection loggedIn_, loggedOut_, profileSynced_, trackingChanged_;
};
