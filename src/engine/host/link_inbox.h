// Takes links from other starts of the program with the same data folder: those hand them over and
// end. Only this user can send any.
#pragma once
#include <string>
#include <string_view>
#include <vector>

class LinkInbox {
public:
    explicit LinkInbox(const std::string& dataFolder);  // which has to be locked
    ~LinkInbox();
    LinkInbox(const LinkInbox&) = delete;

    std::vector<std::string> Take();  // what has come since the last time
    bool HasNews() const;

    // False if no program runs there.
    static bool Send(const std::string& dataFolder, std::string_view link);

private:
    int handle_ = -1;
    std::string begun_;  // a line that isn't complete yet
};
