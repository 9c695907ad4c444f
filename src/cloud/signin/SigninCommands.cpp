/*
 * Connects two console commands to the sign-in objects; the handlers keep references, so both
 * objects must outlive the commands.
 */
#include "SigninCommands.h"

#include "SigninSystems.h"
#include "foundation/console/commands.h"

namespace {
NAMED_ENUM(OfferedAccount, apple)
}

SigninCommands::SigninCommands(Commands& commands, SigninSelector& ways,
                               AppleSynchronizationSystem& second) {
    commands.Add("Account.Way",
                 "Sets how players sign in during this run: in the browser, directly with the name "
                 "of their system account, or not at all",
                 {{"way"}}, [&ways](SigninMethod way) { ways.Use(way); });
    // The handler ignores its argument, as the enum has just one value. Repeating the command
    // changes nothing, because RegisterAccount returns early once an account exists.
    commands.Add("Account.Offer", "Offers a second kind of account, for this run", {{"type"}},
                 [&second](OfferedAccount) { second.RegisterAccount(); });
}
