// "Account.Way" and "Account.Offer": commands for ways to sign in that aren't offered to players.
#pragma once

class AppleSynchronizationSystem;
class Commands;
class SigninSelector;

struct SigninCommands {
    SigninCommands(Commands& commands, SigninSelector& ways, AppleSynchronizationSystem& second);
};
