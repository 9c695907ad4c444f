// Writes to players: what is sent here reaches the game within a minute while it runs, else with
// its next start.
#pragma once
#include "Subject.h"

struct PushMessageDTO;

// Its id is made here.
void PushTo(Database& data, const std::string& device, const PushMessageDTO& message,
            std::int64_t now);
