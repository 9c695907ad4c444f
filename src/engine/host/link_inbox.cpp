#include "link_inbox.h"

#include "foundation/log/log.h"

#include <cerrno>
#include <climits>
#include <cstring>
#include <fcntl.h>
#include <poll.h>
#include <sys/stat.h>
#include <unistd.h>

// A pipe with a name: without a program that reads, nobody can open it for writing.
static std::string PipeIn(const std::string& dataFolder) { return dataFolder + "/links"; }

LinkInbox::LinkInbox(const std::string& dataFolder) {
    const std::string pipe = PipeIn(dataFolder);
    if (mkfifo(pipe.c_str(), 0600) == 0 || errno == EEXIST)
        handle_ = open(pipe.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    if (handle_ < 0)
        Log::Info({"Host"}, "Other starts can't hand links over: {0}", std::strerror(errno));
}

LinkInbox::~LinkInbox() {
    if (handle_ >= 0) close(handle_);
}

bool LinkInbox::HasNews() const {
    pollfd asked{handle_, POLLIN, 0};
    return handle_ >= 0 && poll(&asked, 1, 0) > 0 && (asked.revents & POLLIN);
}

std::vector<std::string> LinkInbox::Take() {
    std::vector<std::string> links;
    char bytes[PIPE_BUF];
    for (ssize_t count; handle_ >= 0 && (count = read(handle_, bytes, sizeof bytes)) > 0;)
        for (const char c : std::string_view(bytes, std::size_t(count))) {
            if (c != '\n')
                begun_ += c;
            else
                links.push_back(std::exchange(begun_, {}));
        }
    return links;
}

// As a single write that can't be cut or mixed with another one.
bool LinkInbox::Send(const std::string& dataFolder, std::string_view link) {
    const std::string line = std::string(link) + '\n';
    const int handle = open(PipeIn(dataFolder).c_str(), O_WRONLY | O_NONBLOCK | O_CLOEXEC);
    if (handle < 0) return false;
    const bool isSent = line.size() <= PIPE_BUF && link.find('\n') == link.npos &&
                        write(handle, line.data(), line.size()) == ssize_t(line.size());
    close(handle);
    return isSent;
}
