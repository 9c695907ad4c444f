// A kind of request to the game's service: its path, the credentials that it needs, and the types
// of its parameters and result.
#pragma once
#include "foundation/records/members.h"

#include <string_view>

NAMED_ENUM(AuthenticationMode, None = 0, DeviceRegistration = 1, Device = 2, User = 3)
NAMED_ENUM(RequestPriority, Default = 0, Interactive = 100)

template <class P, class R> struct Endpoint {
    using Parameters = P;
    using Result = R;

    std::string_view path;
    AuthenticationMode mode = AuthenticationMode::Device;
};
