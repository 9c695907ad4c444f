// Data that is sent with each message: who the player is and how far they have got, so that support
// needn't ask.
#pragma once
#include "foundation/records/json.h"

struct IAccount;
struct IInstallId;
struct ISystemInfo;

namespace support {
// Adds the data that only the game has.
struct IClientMessageMetaDataProvider {
    virtual ~IClientMessageMetaDataProvider() = default;
    virtual void AddUserSettings(Json& privateUserSettings, Json& publicUserSettings) const = 0;
    virtual void AddCustomData(Json& customData) const = 0;
    virtual bool UserIsPaying() const = 0;
};

struct IMessageMetaData {
    virtual ~IMessageMetaData() = default;
    virtual Json CreateMetaData() const = 0;
};

class MessageMetaData final : public IMessageMetaData {
public:
    MessageMetaData(const IClientMessageMetaDataProvider& client, const IAccount& account,
                    const IInstallId& installId, const ISystemInfo& systemInfo)
        : client_(client), account_(account), installId_(installId), systemInfo_(systemInfo) {}
    Json CreateMetaData() const override;

private:
    void AddDevice(Json& data) const;
    void AddAccount(Json& data) const;

    const IClientMessageMetaDataProvider& client_;
    const IAccount& account_;
    const IInstallId& installId_;
    const ISystemInfo& systemInfo_;
};
}  // namespace support
