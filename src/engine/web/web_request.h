// A request to a web server, which goes on beside the frames:
//
//   WebRequest request({.url = address, .body = text});
//   while (!request.IsDone()) co_yield NextStep;
//   if (request.Answer().IsSuccess()) …
//
// Letting go of it breaks it off. Requests belong to the main thread. Addresses of the game's own
// service are "service:/path", see game_service.h.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

inline constexpr std::size_t usualAnswer = 1 << 20, longestArchive = 256 << 20;

struct WebCall {
    std::string url;
    std::optional<std::string> body = {};  // with one, it's a POST
    WebHeaders headers = {};
    int timeout = 30;  // seconds in which nothing comes and nothing can be sent
    std::size_t longestAnswer = usualAnswer;  // bytes; more is no answer
    bool staysHere = false;  // this program answers it: frames of a fixed length wait for that
};

struct WebAnswer {
    int status = 0;     // as in 404; 0 if there is no whole answer
    std::string error;  // why there is none
    std::string body;
    WebHeaders headers;  // names in small letters

    bool IsSuccess() const { return status >= 200 && status < 300; }
};

// In the log, without what the address asks. Gives the error.
const char* TellTooLong(const std::string& url, std::size_t longest);

class WebRequest {
public:
    explicit WebRequest(WebCall call);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;

    bool IsDone() const;  // by the clock of WebTime, when the service holds its answer back
    const WebAnswer& Answer() const;  // once it's done
    WebAnswer TakeAnswer();           // the same, for long ones
    float Progress() const;           // of the answer, from 0 to 1; 0 while its length is unknown

    // The program ends: breaks off all that still run, without waiting for their servers.
    static void BreakOffAll();

    // Until the game's own service has answered all that it was asked, or has failed to.
    static void WaitForService();

private:
    friend class WebThread;
    struct Transfer;
    std::shared_ptr<Transfer> transfer_;
    const double sent_;  // by WebTime
};
