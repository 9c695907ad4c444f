/*
 * Declares the console commands of the chat, which the constructor adds to Commands.
 */
#pragma once
#include "ChatServices.h"
#include "foundation/console/commands.h"

namespace teams {
class TeamCommands;

struct ChatCommands {
    ChatCommands(Commands& commands, TeamCommands& teamCommands, const ChatServices& services);
};
}  // namespace teams
