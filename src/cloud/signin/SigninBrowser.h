// Shows the page on which players say who they are, in the system's browser. In a run for commands
// nobody is there to answer it: then it's read and answered as a person would, over the same
// addresses.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>

// The game waits for what the player does in the browser, for as long as this lives.
struct SigninVisit {
    bool isGivenUp = false;  // the player has thought better of it
};

class SigninBrowser {
public:
    // None where there is nothing to show it in.
    std::shared_ptr<const SigninVisit> Open(const std::string& address);
    Event<std::weak_ptr<SigninVisit>> Opened;  // for whoever shows the player a way back

    // By whose name pages are answered in such runs. An empty one closes them.
    void PlayAs(std::string name) { name_ = std::move(name); }
    std::shared_ptr<const SigninVisit> Play(const std::string& address) const;

private:
    std::string name_ = NameOfMachineUser();
    static std::string NameOfMachineUser();
};
