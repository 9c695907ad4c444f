// Opens the page on which newer versions of the game are found.
#pragma once

struct IStoreLauncher {
    virtual ~IStoreLauncher() = default;
    virtual void OpenCurrentStore() = 0;
};
