// Where the game's own service is in this run. Its port may be different each time, but addresses
// are saved, so they are always written as "service:/path". They are only completed for requests
// and for the browser.
#pragma once
#include <string>
#include <string_view>

struct GameService {
    static constexpr std::string_view scheme = "service:";

    std::string address = {};   // "http://127.0.0.1:4711"; empty: there is no service
    bool isChosen = false;      // on the command line, so no other address is used
    bool isReachable = false;   // it can be reached now
    std::string language = {};  // the player's, such as "PT_BR", for pages in the browser

    // True with "--service none", or if the service that was chosen on the command line has other
    // secrets. Cloud requests then fail without being sent.
    bool IsDisabled() const { return isChosen && address.empty(); }

    static bool IsServiceUrl(std::string_view url) { return url.starts_with(scheme); }
    // Completes "service:/path", if there is a service. Other addresses stay as they are.
    std::string Complete(const std::string& url) const;
    // Like Complete, but for the player's browser: also asks for the page in the player's language.
    std::string CompleteForPlayer(const std::string& url) const;
};

inline GameService gameService;

// The clock for time-outs of requests, in seconds. Changing the machine's date doesn't affect it,
// and it goes on while the machine sleeps. If frames have a fixed length, it is their clock
// instead.
double WebTime();
inline bool webTimeFollowsFrames = false;  // the host sets it
