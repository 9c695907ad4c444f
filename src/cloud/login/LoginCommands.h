// "Account.SignIn", "Account.SignOut" and "Account.Delete": commands that click through all views,
// as a player would.
#pragma once

class Commands;
class SigninBrowser;
struct IAccount;
struct IViewStack;

struct LoginCommands {
    LoginCommands(Commands& commands, SigninBrowser& browser, const IAccount& account,
                  const IViewStack& viewStack);
};
