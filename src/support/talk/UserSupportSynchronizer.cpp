#include "UserSupportSynchronizer.h"

#include "GiftClaims.h"
#include "IPushNotificationHandler.h"
#include "foundation/fibers/fiber_ctrl.h"

namespace support {
UserSupportSynchronizer::UserSupportSynchronizer(SupportCloud& cloud, GiftClaims& claims,
                                                 ICloudSynchronizer& cloudSynchronizer,
                                                 IPushNotificationHandler& pushNotificationHandler)
    : cloud_(cloud),
      claims_(claims),
      notificationReceived_(pushNotificationHandler.NotificationReceived.Connect(
          [&cloud] { FiberCtrl::Pool().Run(cloud.CheckUnread({})); })) {
    cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
}

Routine UserSupportSynchronizer::Synchronize(EnumeratorResult<std::optional<NullResult>>) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::vector<std::string>> errors;
    co_yield cloud_.CheckUnread(outcome);
    co_yield claims_.SendClaims(errors);
}
}  // namespace support
