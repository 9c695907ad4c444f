// The service's entry for this device, once it's registered there.
#pragma once
#include "foundation/time/date.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct CloudDevice {
    std::string CloudId;
    bool PushEnabled = false;
    std::string CountryCode;

    void Members(MemberList& m) {
        m("_id", CloudId);
        m("pushEnabled", PushEnabled);
        m("countryCode", CountryCode);
    }
};

struct IDeviceCache {
    virtual ~IDeviceCache() = default;
    virtual const std::optional<CloudDevice>& GetDevice() const = 0;
    bool HasValidDevice() const { return GetDevice().has_value(); }
};

struct IDeviceState {
    virtual ~IDeviceState() = default;
    virtual void ResetDevice() = 0;  // the device is then registered again later
};

class DeviceState : public IDeviceCache, public IDeviceState {
public:
    const std::optional<CloudDevice>& GetDevice() const override { return persisted_.Device; }
    void ResetDevice() override;

    // deviceHash is the hash of the data that the service has received.
    void SetRegistered(CloudDevice device, std::string deviceHash);
    bool IsUpToDate(const std::string& deviceHash) const;

private:
    struct PersistedState {
        std::optional<CloudDevice> Device;
        std::optional<std::string> DeviceHash;
        DateTime RefreshedAt;

        void Members(MemberList& m) {
            m("cloudDevice", Device);
            m("deviceHash", DeviceHash);
            m("refreshedAt", RefreshedAt);
        }
    };

    PlayerPrefsSignedString slot_{"DeviceSynchronization", "CloudDeviceStorage"};
    LocalStorageJSONObject<PersistedState> storage_{slot_};
    PersistedState persisted_ = storage_.Load();
};
