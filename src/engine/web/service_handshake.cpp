#include "service_handshake.h"

#include "foundation/files/hash.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "foundation/text/numbers.h"

#include <algorithm>
#include <chrono>
#include <curl/curl.h>
#include <expected>
#include <map>
#include <mutex>
#include <poll.h>
#include <sys/socket.h>
#include <tuple>
#include <utility>

namespace {
using Clock = std::chrono::steady_clock;
constexpr std::string_view timeoutError = "There was no answer in time";
constexpr std::size_t longestHead = 4096, lengthOfAnswer = 64, lengthOfQuestion = 32;

struct ExpectedServices {
    std::mutex mutex;
    std::map<int, std::string> secrets;            // by port
    std::map<int, Clock::time_point> silentPorts;  // by port: when to try it again
};
ExpectedServices& AllExpected() {
    static ExpectedServices all;
    return all;
}

// 0 for addresses of other machines.
int PortOf(std::string_view url) {
    constexpr std::string_view start = "http://127.0.0.1:";
    if (!url.starts_with(start)) return 0;
    url.remove_prefix(start.size());
    return ReadNumber<int>(url.substr(0, url.find_first_not_of("0123456789"))).value_or(0);
}

bool IsSilent(int port) {
    ExpectedServices& all = AllExpected();
    const std::lock_guard lock(all.mutex);
    const auto silent = all.silentPorts.find(port);
    return silent != all.silentPorts.end() && Clock::now() < silent->second;
}

void MarkSilent(int port) {
    ExpectedServices& all = AllExpected();
    const std::lock_guard lock(all.mutex);
    all.silentPorts[port] = Clock::now() + Handshake::timeout;
}

// Waits for data. Returns false if none has arrived by then, or if it isn't needed any more.
bool WaitForData(int socket, Clock::time_point latest, const std::function<bool()>& isOver) {
    constexpr int betweenLooks = 50;  // milliseconds
    pollfd one{socket, POLLIN, 0};
    do
        if (poll(&one, 1, betweenLooks) > 0) return true;
    while (Clock::now() < latest && !isOver());
    return false;
}

// Sends one request and returns the answer, which must have at least this many bytes, or what is
// wrong with it.
std::expected<std::string, std::string> SendRequest(int socket, int port, const std::string& what,
                                                    std::size_t length,
                                                    const std::function<bool()>& isOver) {
    const std::string request =
        Format("GET {0}?{1} HTTP/1.1\r\nHost: 127.0.0.1:{2}\r\n\r\n", Handshake::path, what, port);
    std::ignore = send(socket, request.data(), request.size(), MSG_NOSIGNAL);
    const auto latest = Clock::now() + Handshake::timeout;
    std::string said;
    for (std::size_t end = said.npos; said.size() < longestHead;) {
        if (!WaitForData(socket, latest, isOver)) return std::unexpected(std::string(timeoutError));
        char bytes[1024];
        const ssize_t more = recv(socket, bytes, sizeof bytes, 0);
        if (more <= 0) return std::unexpected("It has closed the connection");
        said.append(bytes, std::size_t(more));
        if (end == said.npos) end = said.find("\r\n\r\n");
        if (end == said.npos) continue;
        if (!said.starts_with("HTTP/1.1 200 ")) break;
        if (said.size() >= end + 4 + length) return said.substr(end + 4);
    }
    return std::unexpected(std::string(Handshake::wrongSecretsError));
}

// Empty if there is no problem.
std::string FindProblem(int socket, int port, const std::string& secret,
                        const std::function<bool()>& isOver) {
    using enum Handshake::Side;
    const std::string question = Handshake::NewQuestion();
    const auto said = SendRequest(socket, port, "question=" + question,
                                  lengthOfAnswer + lengthOfQuestion, isOver);
    if (!said) return said.error();
    if (!Handshake::AreEqual(said->substr(0, lengthOfAnswer),
                             Handshake::Answer(Service, port, question, secret)))
        return std::string(Handshake::wrongSecretsError);
    const auto agreed = SendRequest(
        socket, port,
        "answer=" + Handshake::Answer(Game, port, said->substr(lengthOfAnswer), secret), 0, isOver);
    return agreed ? "" : agreed.error();
}
}  // namespace

std::string Handshake::NewQuestion() { return ToHex(RandomBytes(lengthOfQuestion / 2)); }

std::string Handshake::Answer(Side side, int port, std::string_view question,
                              std::string_view secret) {
    return ToHex(ComputeHmac(
        HashKind::Sha256, secret,
        Format("{0} {1} {2}", side == Side::Game ? "game" : "service", port, question)));
}

bool Handshake::AreEqual(std::string_view a, std::string_view b) {
    unsigned difference = a.size() != b.size();
    for (std::size_t i = 0; i < std::min(a.size(), b.size()); ++i)
        difference |= unsigned(a[i] ^ b[i]);
    return !difference;
}

void Handshake::RequireHandshake(const std::string& address, const std::string& secret) {
    ExpectedServices& all = AllExpected();
    const std::lock_guard lock(all.mutex);
    all.secrets[PortOf(address)] = secret;
    all.silentPorts.erase(PortOf(address));
}

void Handshake::StopRequiringHandshake(const std::string& address) {
    ExpectedServices& all = AllExpected();
    const std::lock_guard lock(all.mutex);
    all.secrets.erase(PortOf(address));
}

// ---------------------------------------------------------------- the game's side
void Handshake::ClientHandshake::Prepare(void* handle, const std::string& url) {
    // Ignores proxies in the environment: one in an office doesn't lead back to this machine.
    if (IsOnThisMachine(url)) curl_easy_setopt(handle, CURLOPT_PROXY, "");
    ExpectedServices& all = AllExpected();
    const std::lock_guard lock(all.mutex);
    const auto expected = all.secrets.find(PortOf(url));
    if (expected == all.secrets.end() || expected->first == 0) return;
    std::tie(port_, secret_) = *expected;
    const auto open = [](void* self, curlsocktype, curl_sockaddr* place) -> curl_socket_t {
        return static_cast<ClientHandshake*>(self)->newSocket_ =
                   socket(place->family, place->socktype | SOCK_CLOEXEC, place->protocol);
    };
    const auto mayBegin = [](void* self, char*, char*, int, int) -> int {
        return static_cast<ClientHandshake*>(self)->MayBegin() ? CURL_PREREQFUNC_OK
                                                               : CURL_PREREQFUNC_ABORT;
    };
    curl_easy_setopt(handle, CURLOPT_OPENSOCKETFUNCTION, +open);
    curl_easy_setopt(handle, CURLOPT_OPENSOCKETDATA, this);
    curl_easy_setopt(handle, CURLOPT_PREREQFUNCTION, +mayBegin);
    curl_easy_setopt(handle, CURLOPT_PREREQDATA, this);
}

// A connection that is reused has already had its handshake.
bool Handshake::ClientHandshake::MayBegin() {
    const int socket = std::exchange(newSocket_, -1);
    if (socket < 0) return problem_.empty();
    if (IsSilent(port_)) {
        problem_ = timeoutError;
    } else {
        problem_ = FindProblem(socket, port_, secret_, isCancelled);
        if (problem_ == timeoutError && !isCancelled()) MarkSilent(port_);
    }
    return problem_.empty();
}
