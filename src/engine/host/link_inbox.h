// Receives links from later starts of the program with the same data folder. Those write the links
// to a file there, one per line, and exit. Links that are already in the file when this program
// starts are old and are discarded, so copies of the folder do no harm.
#pragma once
#include <string>
#include <vector>

class LinkInbox {
public:
    // The folder must be locked. With a window, other starts can bring it to the front.
    LinkInbox(const std::string& dataFolder, bool hasWindow);
    ~LinkInbox();
    LinkInbox(const LinkInbox&) = delete;

    struct Arrived {
        bool raisesWindow = false;  // the player is waiting for the window
        std::vector<std::string> links;
    };
    Arrived ReadAndClear();  // in the order in which they were sent

    // Needs a program that is running with this folder; otherwise returns false.
    static bool Send(const std::string& dataFolder, const std::string& link);
    // Brings the window of the running program to the front. False if there is none.
    static bool RaiseWindow(const std::string& dataFolder);

private:
    const std::string links_, window_;
};
