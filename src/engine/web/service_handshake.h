// Who stands at a port of this machine may be somebody else by now, and so may who calls there. So
// each connection between a game and a service begins with a question from either side, which only
// programs with the same secrets can answer: those of one user. The port is a part of the answer,
// or a stranger could pass the question on to another service.
#pragma once
#include <chrono>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace Handshake {
inline constexpr std::string_view path = "/handshake";
inline constexpr std::string_view otherSecrets = "It has other secrets than this game";

// So long a service may think: nothing else is sent meanwhile. One that has said nothing isn't
// waited for again before as much time has passed.
inline std::chrono::milliseconds patience{5000};

enum class Side : std::uint8_t { Game, Service };
std::string NewQuestion();
std::string Answer(Side side, int port, std::string_view question, std::string_view secret);
bool AreEqual(std::string_view a, std::string_view b);  // how long it takes tells nothing

// From here on connections to this address begin so, as in "http://127.0.0.1:4711". For any thread.
void Expect(const std::string& address, const std::string& secret);
// A service of this program has ended: another server may have its port next. Those of others stay
// expected, or a stranger could take their place.
void Forget(const std::string& address);

// The game's side, for one transfer.
class OfTransfer {
public:
    // The library's handle for it.
    void Prepare(void* handle, const std::string& url);
    // Asked when there is a connection, before anything is sent. Whoever has set another function
    // for that moment calls this.
    bool MayBegin();
    const std::string& Problem() const { return problem_; }  // why not

    std::function<bool()> isOver = [] { return false; };  // nobody needs an answer any more

private:
    int port_ = 0, newSocket_ = -1;  // of a connection on which nothing was said
    std::string secret_, problem_;
};
}  // namespace Handshake
