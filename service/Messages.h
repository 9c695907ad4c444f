// Sends messages to players. They reach a running game within half a minute, otherwise at its next
// start.
#pragma once
#include "Subject.h"

struct PushMessageDTO;

// Sends the message at this time, with a new id.
void SchedulePush(Database& data, const std::string& device, const PushMessageDTO& message,
                  std::int64_t when);
// Deletes messages that haven't been sent yet and have this "event" in their additional data.
void CancelPushes(Database& data, const std::string& device, const std::string& event,
                  std::int64_t now);
