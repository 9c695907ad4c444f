// A request to a web server, which runs in the background:
//
//   WebRequest request({.url = address, .body = text});
//   while (!request.IsDone()) co_yield NextStep;
//   if (request.Answer().IsSuccess()) …
//
// Destroying a request cancels it. Only use requests on the main thread. Addresses of the game's
// own service are "service:/path", see game_service.h.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

inline constexpr std::size_t defaultAnswerLimit = 1 << 20, archiveLimit = 256 << 20;

struct WebCall {
    std::string url;
    std::optional<std::string> body = {};  // if there is one, it's a POST
    WebHeaders headers = {};
    int timeout = 30;                              // seconds without anything received or sent
    std::size_t answerLimit = defaultAnswerLimit;  // bytes; a longer answer is an error
    bool isLocal = false;  // answered by this program itself; with a fixed step, frames wait for it
};

struct WebAnswer {
    int status = 0;     // such as 404; 0 if there is no complete answer
    std::string error;  // why there is no answer
    std::string body;
    WebHeaders headers;  // names in lower case

    bool IsSuccess() const { return status >= 200 && status < 300; }
};

// Logs that an answer is too long, without the query of its address, and returns the error.
const char* LogTooLongAnswer(const std::string& url, std::size_t longest);

class WebRequest {
public:
    explicit WebRequest(WebCall call);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;

    bool IsDone() const;              // also false while the service delays its answer
    const WebAnswer& Answer() const;  // once it's done
    WebAnswer TakeAnswer();           // without a copy, for long answers
    float Progress() const;           // of the answer, from 0 to 1; 0 while its length is unknown

    // Cancels all requests without waiting for their servers. For the end of the program.
    static void CancelAll();

    // With a fixed step, blocks until the game's own service has answered all requests, or has
    // failed to. Otherwise does nothing.
    static void WaitForService();

private:
    friend class WebThread;
    struct Transfer;
    std::shared_ptr<Transfer> transfer_;
    const double sent_;  // by WebTime
};
