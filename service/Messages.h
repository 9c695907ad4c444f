// Writes to players: what is sent here reaches the game within a minute while it runs, else with
// its next start.
#pragma once
#include "Subject.h"

struct PushMessageDTO;

// Its id is made here. One of a later time waits until then.
void PushTo(Database& data, const std::string& device, const PushMessageDTO& message,
            std::int64_t when);
// Those that wait for their time, by the event in their additional data.
void TakeBackPushes(Database& data, const std::string& device, const std::string& event,
                    std::int64_t now);
