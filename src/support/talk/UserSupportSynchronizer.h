// Hears of new messages with each new session, and asks for gifts that are still owed.
#pragma once
#include "cloud/requests/SharedRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"

namespace support {
class GiftClaims;
class SupportCloud;

class UserSupportSynchronizer final : public CloudSynchronizable<NullResult> {
public:
    UserSupportSynchronizer(SupportCloud& cloud, GiftClaims& claims,
                            ICloudSynchronizer& cloudSynchronizer)
        : cloud_(cloud), claims_(claims) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    Routine Synchronize(EnumeratorResult<std::optional<NullResult>> result) override;
    void OnNewData(const NullResult&) override {}

private:
    SupportCloud& cloud_;
    GiftClaims& claims_;
};
}  // namespace support
