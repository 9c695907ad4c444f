#include "blocking_call.h"

#include "foundation/text/strings.h"
#include "game_service.h"
#include "service_handshake.h"
#include "web_request_factory.h"

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <curl/curl.h>

namespace {
constexpr long longestWait = 30;  // seconds

template <auto release> struct Release {
    void operator()(auto* held) const { release(held); }
};
using CurlHandle = std::unique_ptr<CURL, Release<curl_easy_cleanup>>;
using CurlMultiHandle = std::unique_ptr<CURLM, Release<curl_multi_cleanup>>;
using CurlHeaders = std::unique_ptr<curl_slist, Release<curl_slist_free_all>>;

CurlHeaders HeadersOf(const BlockingCall& call) {
    // Without this empty header, the library would say that it sends a form.
    curl_slist* headers = curl_slist_append(nullptr, "Content-Type:");
    for (const auto& [name, value] : call.headers)
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    return CurlHeaders(headers);
}

std::size_t AppendBody(char* bytes, std::size_t, std::size_t length, void* kept) {
    std::string& body = *static_cast<std::string*>(kept);
    if (body.size() + length > defaultAnswerLimit) return 0;
    body.append(bytes, length);
    return length;
}

void Prepare(CURL* handle, const BlockingCall& call, curl_slist* headers, std::string& body) {
    curl_easy_setopt(handle, CURLOPT_URL, call.url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    if (call.method != "GET") {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(call.body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, call.body.data());
        curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, call.method.c_str());
    }
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &AppendBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &body);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, longestWait);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
}

// Blocks the signal that would end the program if a server hangs up.
void BlockBrokenPipes() {
    sigset_t broken;
    sigemptyset(&broken);
    sigaddset(&broken, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &broken, nullptr);
}

// Returns why there is no complete answer, or CURLE_OK.
CURLcode Perform(CURL* handle, const std::stop_token& stop) {
    const CurlMultiHandle calls(curl_multi_init());
    const std::stop_callback wake(stop, [&calls] { curl_multi_wakeup(calls.get()); });
    curl_multi_add_handle(calls.get(), handle);
    int running = 1, left = 0;
    while (curl_multi_perform(calls.get(), &running) == CURLM_OK && running &&
           !stop.stop_requested())
        curl_multi_poll(calls.get(), nullptr, 0, 1000, nullptr);
    const CURLMsg* const message = curl_multi_info_read(calls.get(), &left);
    const CURLcode result = message ? message->data.result : CURLE_ABORTED_BY_CALLBACK;
    curl_multi_remove_handle(calls.get(), handle);
    return result;
}

void ReadHead(CURL* handle, WebAnswer& answer) {
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    answer.status = int(status);
    for (curl_header* one = nullptr;
         (one = curl_easy_nextheader(handle, CURLH_HEADER, -1, one)) != nullptr;)
        answer.headers.emplace_back(ToLower(one->name), one->value);
}
}  // namespace

WebAnswer SendAndWait(const BlockingCall& call, const std::stop_token& stop) {
    if (GameService::IsServiceUrl(call.url)) return {.error = "The game runs without a service"};
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    const CurlHandle handle(ready == CURLE_OK ? curl_easy_init() : nullptr);
    if (!handle) return {.error = "The library for web requests doesn't start"};
    BlockBrokenPipes();
    WebAnswer answer;
    const CurlHeaders headers = HeadersOf(call);
    Prepare(handle.get(), call, headers.get(), answer.body);
    Handshake::ClientHandshake handshake;
    handshake.isCancelled = [&stop] { return stop.stop_requested(); };
    handshake.Prepare(handle.get(), call.url);
    const CURLcode result = Perform(handle.get(), stop);
    if (result == CURLE_WRITE_ERROR)
        return {.error = LogTooLongAnswer(call.url, defaultAnswerLimit)};
    if (result != CURLE_OK)
        return {.error =
                    handshake.Problem().empty() ? curl_easy_strerror(result) : handshake.Problem()};
    ReadHead(handle.get(), answer);
    if (AnswerDelayOf(answer) > longestWait) return {.error = "There was no answer in time"};
    return answer;
}

// WebServer.cpp of the service sets this header.
double AnswerDelayOf(const WebAnswer& answer) {
    const std::string* const seconds = FindHeader(answer.headers, "x-held-back");
    return seconds ? std::atof(seconds->c_str()) : 0;
}
