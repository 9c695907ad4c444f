// What stands on the curtains: pictures that have a name, or come in turn.
#pragma once
#include <map>
#include <string>
#include <vector>

class TransitionBackgrounds {
public:
    static constexpr const char* folder = "Transitions/TransitionBackgrounds";

    void LoadBackgrounds();
    // The path of its template. For a name that nobody has, all come once before one is seen
    // again; empty when there are none.
    std::string GetBackground(const std::string& id);

private:
    std::map<std::string, std::string> backgrounds_;  // paths by name
    std::vector<std::string> randomPool_;             // still to come, the last one first
};
