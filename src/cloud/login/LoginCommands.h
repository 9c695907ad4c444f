// "Account.SignIn", "Account.SignOut" and "Account.Delete": the player's way, through all screens.
#pragma once

class Commands;
class SigninBrowser;
struct IAccount;
struct IViewStack;

struct LoginCommands {
    LoginCommands(Commands& commands, SigninBrowser& browser, const IAccount& account,
                  const IViewStack& viewStack);
};
