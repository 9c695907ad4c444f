// Another user's program may have taken over the service's port, and such a program may also
// connect to our service. So each connection between a game and a service begins with a question
// from each side, which only programs with the same secret can answer: those of one user. The port
// is part of the answer, because a stranger could otherwise pass the question on to another
// service. The service's side is Service::AnswerHandshake.
#pragma once
#include <chrono>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace Handshake {
inline constexpr std::string_view path = "/handshake";
inline constexpr std::string_view wrongSecretsError =
    "The service doesn't know this game's secrets";

// How long a service may take to answer. Other requests of the same thread wait meanwhile. If it
// doesn't answer, it isn't tried again until the same time has passed.
inline std::chrono::milliseconds timeout{5000};

enum class Side : std::uint8_t { Game, Service };
std::string NewQuestion();
std::string Answer(Side side, int port, std::string_view question, std::string_view secret);
bool AreEqual(std::string_view a, std::string_view b);  // in constant time

// From now on connections to this address, such as "http://127.0.0.1:4711", begin with a handshake.
// Can be called on any thread.
void RequireHandshake(const std::string& address, const std::string& secret);
// Call this when a service of this program has ended, because another server may get its port next.
// Don't call it for other programs' services, or a stranger could take their place.
void StopRequiringHandshake(const std::string& address);

// The game's side, for one transfer.
class ClientHandshake {
public:
    // "handle" is curl's handle for this transfer.
    void Prepare(void* handle, const std::string& url);
    // Called when there is a connection, before anything is sent. If you set
    // CURLOPT_PREREQFUNCTION yourself, your function must call this.
    bool MayBegin();
    const std::string& Problem() const { return problem_; }  // why it may not begin

    std::function<bool()> isCancelled = [] { return false; };  // the answer isn't needed any more

private:
    int port_ = 0, newSocket_ = -1;  // newSocket_: of a connection that hasn't been used yet
    std::string secret_, problem_;
};
}  // namespace Handshake
