// Checks for new messages in each new session and whenever support has written. Each session also
// repeats claims for gifts that are still owed.
#pragma once
#include "cloud/requests/SharedRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/events/event.h"

namespace support {
class GiftClaims;
class SupportCloud;
struct IPushNotificationHandler;

class UserSupportSynchronizer final : public CloudSynchronizable<NullResult> {
public:
    UserSupportSynchronizer(SupportCloud& cloud, GiftClaims& claims,
                            ICloudSynchronizer& cloudSynchronizer,
                            IPushNotificationHandler& pushNotificationHandler);
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    Routine Synchronize(EnumeratorResult<std::optional<NullResult>> result) override;
    void OnNewData(const NullResult&) override {}

private:
    SupportCloud& cloud_;
    GiftClaims& claims_;
    const Connection notificationReceived_;
};
}  // namespace support
