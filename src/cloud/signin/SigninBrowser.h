// Shows the page on which players say who they are, in the system's browser. In a run for commands
// nobody is there to answer it: then it's read and answered as a person would, over the same
// addresses.
#pragma once
#include <string>

class SigninBrowser {
public:
    // False where there is nothing to show it in.
    bool Open(const std::string& address) const;

    // By whose name pages are answered in such runs. An empty one closes them.
    void PlayAs(std::string name) { name_ = std::move(name); }
    void Play(const std::string& address) const;

private:
    std::string name_ = NameOfMachineUser();
    static std::string NameOfMachineUser();
};
