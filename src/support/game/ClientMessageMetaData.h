// Adds the player's document and the device's performance tier to each message.
#pragma once
#include "support/talk/MessageMetaData.h"

struct IDeviceTier;
struct IUser;
struct IUserSettings;

namespace support {
class ClientMessageMetaDataProvider final : public IClientMessageMetaDataProvider {
public:
    ClientMessageMetaDataProvider(const IUserSettings& userSettings, const ::IUser& player,
                                  const IDeviceTier& deviceTier)
        : userSettings_(userSettings), player_(player), deviceTier_(deviceTier) {}

    void AddUserSettings(Json& privateUserSettings, Json& publicUserSettings) const override;
    void AddCustomData(Json& customData) const override;
    bool UserIsPaying() const override;

private:
    const IUserSettings& userSettings_;
    const ::IUser& player_;
    const IDeviceTier& deviceTier_;
};
}  // namespace support
