// Where the game's own service is in this run. Its port is another one each time, and addresses are
// remembered: so all of them say "service:/path". Only what is sent, or opened in a browser, is
// completed.
#pragma once
#include <string>
#include <string_view>

struct GameService {
    static constexpr std::string_view scheme = "service:";

    std::string address = {};   // "http://127.0.0.1:4711"; empty: the game plays without
    bool isChosen = false;      // on the command line: then no other one counts
    bool canBeAsked = false;    // now
    std::string language = {};  // of the player, as in "PT_BR", for pages in the browser

    // This run was told to play without. Nobody asks then, and nobody complains.
    bool IsLeftOut() const { return isChosen && address.empty(); }

    static bool IsMeantBy(std::string_view url) { return url.starts_with(scheme); }
    // Other addresses stay as they are, and so does one of a service that isn't there.
    std::string Complete(const std::string& url) const;
    // The same for the player's browser: the page comes in the player's language.
    std::string CompleteForPlayer(const std::string& url) const;
};

inline GameService gameService;

// The clock for time-outs of what was sent, in seconds. Nobody sets it, and it counts a machine's
// sleep; where frames have a fixed length, their time counts.
double WebTime();
inline bool webTimeIsThatOfFrames = false;  // the host sets it
