#include "UserSupportSynchronizer.h"

#include "GiftClaims.h"

namespace support {
Routine UserSupportSynchronizer::Synchronize(EnumeratorResult<std::optional<NullResult>>) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::vector<std::string>> errors;
    co_yield cloud_.CheckUnread(outcome);
    co_yield claims_.Ask(errors);
}
}  // namespace support
