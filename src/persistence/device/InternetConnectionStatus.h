#pragma once
#include "IInternetConnectionStatus.h"
#include "engine/host/facts.h"

struct InternetConnectionStatus : IInternetConnectionStatus {
    bool IsConnected() const override { return hostFacts.network != Network::None; }
};
