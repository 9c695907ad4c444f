// "Account.Way" and "Account.Offer": other ways to sign in than those that players have.
#pragma once

class AppleSynchronizationSystem;
class Commands;
class SigninWays;

struct SigninCommands {
    SigninCommands(Commands& commands, SigninWays& ways, AppleSynchronizationSystem& second);
};
