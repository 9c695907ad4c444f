// Takes a link from another start of the program with the same data folder: that one leaves it
// there as a file, and ends. Copies of the folder do no harm: what lies there at a start is old.
#pragma once
#include <string>

class LinkInbox {
public:
    explicit LinkInbox(const std::string& dataFolder);  // which has to be locked

    bool HasLink() const;
    std::string Take();  // empty if there is none

    // False if no program runs there.
    static bool Send(const std::string& dataFolder, const std::string& link);

private:
    static std::string FileIn(const std::string& dataFolder) { return dataFolder + "/link"; }
    const std::string file_;
};
