// Sends messages to players. They reach a running game within half a minute, otherwise at its next
// start.
#pragma once
#include "Subject.h"

struct PushMessageDTO;

// Gives the message an id of its own, and holds it back until that time.
void PushTo(Database& data, const std::string& device, const PushMessageDTO& message,
            std::int64_t when);
// Deletes messages that are still held back. event is the one in their additional data.
void TakeBackPushes(Database& data, const std::string& device, const std::string& event,
                    std::int64_t now);
