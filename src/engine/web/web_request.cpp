#include "web_request.h"

#include "blocking_call.h"
#include "foundation/log/log.h"
#include "foundation/threads/main_thread.h"
#include "game_service.h"
#include "service_handshake.h"

#include <algorithm>
#include <atomic>
#include <csignal>
#include <curl/curl.h>
#include <mutex>
#include <stdexcept>
#include <thread>

const char* LogTooLongAnswer(const std::string& url, std::size_t longest) {
    constexpr LogCategory web{"Web"};
    Log::Warning(web, "The answer from {0} is longer than {1} bytes and is ignored",
                 url.substr(0, url.find('?')), longest);
    return "The answer is too long";
}

static std::atomic<bool> isFinishing = false;  // everything in progress is being cancelled

// The thread writes the answer; "done" hands it over to the main thread.
struct WebRequest::Transfer {
    explicit Transfer(WebCall given)
        : call(std::move(given)), isToService(call.isLocal || GameService::IsServiceUrl(call.url)) {
        call.url = gameService.Complete(call.url);
    }
    ~Transfer() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
    Transfer(const Transfer&) = delete;

    void Prepare();
    void End(CURLcode result);
    void DelayAnswer();
    void DiscardAnswer(const char* why);
    bool HasRoomFor(std::size_t more);

    // Callbacks for the library; self is a Transfer.
    static int MaySend(void* self, char*, char*, int, int);
    static std::size_t TakeBody(char* bytes, std::size_t, std::size_t length, void* self);
    static std::size_t TakeHeader(char* bytes, std::size_t, std::size_t length, void* self);

    WebCall call;
    const bool isToService;
    WebAnswer answer;
    double answerDelay = 0;  // seconds by which the service delays its answer
    std::atomic<bool> done = false, released = false;
    std::atomic<std::size_t> received = 0, expected = 0;  // bytes of the body

    CURL* handle = nullptr;
    Handshake::ClientHandshake handshake;
    curl_slist* headers = nullptr;
    bool wasSent = false, isTooLong = false;
    std::size_t length = 0;  // of the answer, with its headers
    char error[CURL_ERROR_SIZE] = "";
};

// ---------------------------------------------------------------- one transfer
void WebRequest::Transfer::Prepare() {
    handle = curl_easy_init();
    const auto set = [this](CURLoption option, auto value) {
        curl_easy_setopt(handle, option, value);
    };
    set(CURLOPT_URL, call.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    handshake.isCancelled = [this] { return isFinishing || released || MainThread::shouldQuit; };
    handshake.Prepare(handle, call.url);
    if (call.body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(call.body->size()));
        set(CURLOPT_POSTFIELDS, call.body->data());
    }
    set(CURLOPT_PREREQFUNCTION, &MaySend);
    set(CURLOPT_PREREQDATA, this);
    headers = curl_slist_append(headers, "Content-Type:");  // or curl would say it sends a form
    for (const auto& [name, value] : call.headers)
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    set(CURLOPT_HTTPHEADER, headers);
    set(CURLOPT_WRITEFUNCTION, &TakeBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_ERRORBUFFER, error);
    set(CURLOPT_PRIVATE, this);

    set(CURLOPT_CONNECTTIMEOUT, long(call.timeout));
    set(CURLOPT_LOW_SPEED_TIME, long(call.timeout));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    // A server that hangs up mustn't end the program. Our thread blocks the signal; without a
    // thread, the library must do so.
    set(CURLOPT_NOSIGNAL, long(!webTimeFollowsFrames));
    set(CURLOPT_QUICK_EXIT, 1L);  // cancelling doesn't wait for a name to be looked up
}

void WebRequest::Transfer::End(CURLcode result) {
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        if (isToService) DelayAnswer();
    } else if (GameService::IsServiceUrl(call.url)) {
        answer.error = "The game runs without a service";
    } else if (isTooLong) {
        DiscardAnswer(LogTooLongAnswer(call.url, call.answerLimit));
    } else if (!handshake.Problem().empty()) {
        answer.error = handshake.Problem();
    } else {
        answer.error = *error ? error : curl_easy_strerror(result);
    }
    done = true;
}

// To seem slow, the service still answers at once, but a header contains the delay after which the
// answer counts. That also works if frames pass faster than any answer could arrive.
void WebRequest::Transfer::DelayAnswer() {
    answerDelay = AnswerDelayOf(answer);
    if (answerDelay <= call.timeout) return;
    answerDelay = call.timeout;
    DiscardAnswer("There was no answer in time");
}

void WebRequest::Transfer::DiscardAnswer(const char* why) { answer = {.error = why}; }

bool WebRequest::Transfer::HasRoomFor(std::size_t more) {
    isTooLong = (length += more) > call.answerLimit;
    return !isTooLong;
}

// Refuses to send a request with a body twice. If a kept connection closes without an answer, the
// library would otherwise send it again, and the work would be done twice.
int WebRequest::Transfer::MaySend(void* self, char*, char*, int, int) {
    Transfer& transfer = *static_cast<Transfer*>(self);
    const bool isAgain = transfer.call.body && std::exchange(transfer.wasSent, true);
    return !isAgain && transfer.handshake.MayBegin() ? CURL_PREREQFUNC_OK : CURL_PREREQFUNC_ABORT;
}

std::size_t WebRequest::Transfer::TakeBody(char* bytes, std::size_t, std::size_t length,
                                           void* self) {
    Transfer& transfer = *static_cast<Transfer*>(self);
    if (!transfer.HasRoomFor(length)) return 0;
    if (!transfer.expected) {
        curl_off_t all = -1;
        curl_easy_getinfo(transfer.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &all);
        if (all > 0) transfer.expected = std::size_t(all);
    }
    transfer.answer.body.append(bytes, length);
    transfer.received = transfer.answer.body.size();
    return length;
}

std::size_t WebRequest::Transfer::TakeHeader(char* bytes, std::size_t, std::size_t length,
                                             void* self) {
    Transfer& transfer = *static_cast<Transfer*>(self);
    if (!transfer.HasRoomFor(length)) return 0;
    WebHeaders& headers = transfer.answer.headers;
    const std::string_view line(bytes, length);
    if (line.starts_with("HTTP/")) headers.clear();  // drop the headers of an interim answer
    const std::size_t colon = line.find(':');
    if (colon == line.npos) return length;
    std::string name(line.substr(0, colon));
    for (char& c : name)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    std::string_view value = line.substr(colon + 1);
    value.remove_prefix(std::min(value.find_first_not_of(' '), value.size()));
    value = value.substr(0, value.find_last_not_of("\r\n ") + 1);
    headers.emplace_back(std::move(name), value);
    return length;
}

// ---------------------------------------------------------------- the work
// Transfers run on a thread that starts with the first request. With a fixed time step, the main
// loop waits for the service anyway, so the main thread does the transfers itself. That saves
// thread switches, and answers only appear at one point of each frame, so that runs are
// reproducible.
class WebThread {
public:
    using Transfer = WebRequest::Transfer;
    ~WebThread() { Finish(); }

    void Add(std::shared_ptr<Transfer> transfer) {
        {
            const std::lock_guard lock(mutex_);
            if (!multi_) Start();
            added_.push_back(std::move(transfer));
        }
        if (thread_.joinable())
            curl_multi_wakeup(multi_);  // after unlocking, so that the thread doesn't wait
        else
            Transmit();
    }

    void Wake() {
        const std::lock_guard lock(mutex_);
        if (thread_.joinable() && multi_) curl_multi_wakeup(multi_);
    }

    void WaitForService() {
        if (thread_.joinable() || transfers_.empty()) return;
        for (RunOnce(); HasServiceRequests() && !MainThread::shouldQuit; RunOnce())
            curl_multi_poll(multi_, nullptr, 0, 50, nullptr);
    }

    void Finish() {
        if (thread_.joinable()) {
            isFinishing = true;
            Wake();
            thread_.join();
        } else if (multi_) {
            CancelAll();
        }
    }

private:
    void Start() {
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = ready == CURLE_OK ? curl_multi_init() : nullptr;
        if (!multi_) throw std::runtime_error("The library for web requests doesn't start");
        curl_multi_setopt(multi_, CURLMOPT_MAX_HOST_CONNECTIONS, 4L);
        isFinishing = false;
        if (!webTimeFollowsFrames) thread_ = std::thread([this] { RunLoop(); });
    }

    void RunLoop() {
        sigset_t broken;
        sigemptyset(&broken);
        sigaddset(&broken, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &broken, nullptr);

        while (!isFinishing) {
            RunOnce();
            curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);  // or until it is woken
        }
        CancelAll();
    }

    bool HasServiceRequests() const {
        return std::ranges::any_of(transfers_, [](const auto& one) { return one->isToService; });
    }

    void RunOnce() {
        Transmit();
        RemoveFinished();
        DropReleased();
    }

    void Transmit() {
        TakeAdded();
        int running = 0;
        curl_multi_perform(multi_, &running);
    }

    void CancelAll() {
        TakeAdded();
        while (!transfers_.empty()) Remove(0, CURLE_ABORTED_BY_CALLBACK);
        const std::lock_guard lock(mutex_);
        curl_multi_cleanup(std::exchange(multi_, nullptr));
    }

    void TakeAdded() {
        const std::lock_guard lock(mutex_);
        for (auto& transfer : added_) {
            transfer->Prepare();
            curl_multi_add_handle(multi_, transfer->handle);
            transfers_.push_back(std::move(transfer));
        }
        added_.clear();
    }

    void RemoveFinished() {
        int left = 0;
        while (const CURLMsg* const message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            const auto at = std::ranges::find(transfers_, message->easy_handle,
                                              [](const auto& one) { return one->handle; });
            Remove(std::size_t(at - transfers_.begin()), message->data.result);
        }
    }

    void DropReleased() {
        for (std::size_t i = transfers_.size(); i-- > 0;)
            if (transfers_[i]->released) Remove(i, CURLE_ABORTED_BY_CALLBACK);
    }

    void Remove(std::size_t at, CURLcode result) {
        const auto transfer = std::move(transfers_[at]);
        transfers_.erase(transfers_.begin() + std::ptrdiff_t(at));
        curl_multi_remove_handle(multi_, transfer->handle);
        transfer->End(result);
    }

    std::thread thread_;
    std::vector<std::shared_ptr<Transfer>> transfers_;  // only for the thread that does the work

    std::mutex mutex_;  // for everything below
    std::vector<std::shared_ptr<Transfer>> added_;
    CURLM* multi_ = nullptr;
};

static WebThread& Web() {
    static WebThread thread;
    return thread;
}

// ---------------------------------------------------------------- handles
WebRequest::WebRequest(WebCall call)
    : transfer_(std::make_shared<Transfer>(std::move(call))), sent_(WebTime()) {
    Web().Add(transfer_);
}

WebRequest::~WebRequest() {
    if (transfer_->done) return;
    transfer_->released = true;
    Web().Wake();
}

bool WebRequest::IsDone() const {
    Transfer& transfer = *transfer_;
    if (!transfer.done) return false;
    if (transfer.answerDelay == 0) return true;
    const bool isCut = !gameService.isReachable;
    if (!isCut && WebTime() < sent_ + transfer.answerDelay) return false;
    transfer.answerDelay = 0;
    if (isCut) transfer.DiscardAnswer("The service has ended");
    return true;
}

const WebAnswer& WebRequest::Answer() const { return transfer_->answer; }
WebAnswer WebRequest::TakeAnswer() { return std::move(transfer_->answer); }

float WebRequest::Progress() const {
    if (transfer_->done && transfer_->answerDelay > 0)
        return float(std::min(1.0, (WebTime() - sent_) / transfer_->answerDelay));
    const std::size_t expected = transfer_->expected;
    return expected ? std::min(1.0f, float(transfer_->received) / float(expected)) : 0;
}

void WebRequest::CancelAll() { Web().Finish(); }
void WebRequest::WaitForService() { Web().WaitForService(); }
