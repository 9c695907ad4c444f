// Nobody is logged in.
#pragma once
#include "IAccount.h"

struct NoAccount : IAccount {
    bool IsUserLoggedIn() const override { return false; }
    bool IsLoggedInToPlatform(std::string_view) const override { return false; }
    const ExternalUser* GetExternalUser() const override { return nullptr; }
};
