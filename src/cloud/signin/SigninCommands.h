// "Account.Way" and "Account.Offer": commands for ways to sign in that aren't offered to players.
#pragma once

class AppleSynchronizationSystem;
class Commands;
class SigninWays;

struct SigninCommands {
    SigninCommands(Commands& commands, SigninWays& ways, AppleSynchronizationSystem& second);
};
