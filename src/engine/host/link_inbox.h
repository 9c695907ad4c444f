// Takes links from other starts of the program with the same data folder: they leave them there in
// a file, a line each, and end. Copies of the folder do no harm: what lies there at a start is old.
#pragma once
#include <string>
#include <vector>

class LinkInbox {
public:
    // The folder has to be locked. Whoever has a window can be brought to the front.
    LinkInbox(const std::string& dataFolder, bool hasWindow);
    ~LinkInbox();
    LinkInbox(const LinkInbox&) = delete;

    struct Arrived {
        bool calls = false;  // for the window: the player waits for it
        std::vector<std::string> links;
    };
    Arrived Take();  // in their order

    // False if no program runs there.
    static bool Send(const std::string& dataFolder, const std::string& link);
    // Without a link: false if none with a window runs there.
    static bool CallWindow(const std::string& dataFolder);

private:
    const std::string links_, window_;
};
