#include "start_detached.h"

#include <csignal>
#include <fcntl.h>
#include <functional>
#include <optional>
#include <sched.h>
#include <spawn.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

static std::optional<mode_t> defaultUmask;

void KeepFilesPrivate() { defaultUmask = umask(077); }

// All threads share one umask, unless a thread asks for its own.
static void RunWithDefaultUmask(const std::function<void()>& start) {
    std::thread([&start] {
        if (defaultUmask && unshare(CLONE_FS) == 0) umask(*defaultUmask);
        start();
    }).join();
}

bool StartDetached(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
    posix_spawn_file_actions_addchdir_np(&files, "/");

    posix_spawnattr_t apart;
    posix_spawnattr_init(&apart);
    sigset_t all, none;
    sigfillset(&all);
    sigemptyset(&none);
    posix_spawnattr_setsigdefault(&apart, &all);
    posix_spawnattr_setsigmask(&apart, &none);
    posix_spawnattr_setflags(&apart,
                             POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGDEF | POSIX_SPAWN_SETSIGMASK);

    bool started = false;
    pid_t process = 0;
    RunWithDefaultUmask([&] {
        started =
            posix_spawnp(&process, arguments[0], &files, &apart, arguments.data(), environ) == 0;
    });
    posix_spawnattr_destroy(&apart);
    posix_spawn_file_actions_destroy(&files);
    if (started)  // wait for its end, or it would remain as a zombie
        std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return started;
}
