// The pictures on transitions, which are chosen by name or take turns.
#pragma once
#include <map>
#include <string>
#include <vector>

class TransitionBackgrounds {
public:
    static constexpr const char* folder = "Transitions/TransitionBackgrounds";

    void LoadBackgrounds();
    // The path of a background's template. For an unknown name, returns each background once before
    // any of them is repeated. Empty if there are none.
    std::string GetBackground(const std::string& id);

private:
    std::map<std::string, std::string> backgrounds_;  // paths by name
    std::vector<std::string> randomPool_;             // paths still to come; the last one is next
};
