// Shows the page on which players say who they are: in the system's browser, or in none while a
// command plays it. Then the page is read and answered as a person would, over the same addresses.
#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class SigninBrowser {
public:
    // False where there is nothing to show it in.
    bool Open(const std::string& address) const;

    // From now on somebody of this name answers each page; none closes it. Without a value the
    // system's browser is back.
    struct Player {
        std::string name;  // empty: closes the page
    };
    void PlayAs(std::optional<Player> player) { player_ = std::move(player); }
    const std::optional<Player>& PlaysAs() const { return player_; }

    // Ends when the answer has gone back to whoever asked.
    static Routine Answer(std::string address, Player player);

private:
    std::optional<Player> player_;
};
