#include "WebAddress.h"

#include "engine/host/host.h"
#include "engine/web/game_service.h"
#include "foundation/log/log.h"

namespace support {
// Any other kind of address could start a program of this machine.
void OpenWebAddress(const std::string& address) {
    constexpr LogCategory userSupport{"UserSupport"};
    if (address.starts_with("https://") || address.starts_with("http://") ||
        GameService::IsMeantBy(address))
        Host::Current().OpenAddress(address);
    else
        Log::Warning(userSupport, "Not opened, since it's no web page: {0}", address);
}
}  // namespace support
