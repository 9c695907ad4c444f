#pragma once
#include "IInternetConnectionStatus.h"
#include "engine/web/game_service.h"

struct InternetConnectionStatus : IInternetConnectionStatus {
    bool IsConnected() const override { return gameService.isReachable; }
};
