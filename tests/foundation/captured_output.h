// Catches what the program writes to stdout or stderr.
//
//   CapturedOutput output(stdout);
//   Play();
//   EXPECT_EQ(output.Take(), "finished\n");
#pragma once
#include <cstdio>
#include <string>
#include <sys/mman.h>
#include <unistd.h>

class CapturedOutput {
public:
    explicit CapturedOutput(std::FILE* stream)
        : stream_(stream), before_(dup(fileno(stream))), caught_(memfd_create("output", 0)) {
        std::fflush(stream);
        dup2(caught_, fileno(stream));
    }
    ~CapturedOutput() {
        Release();
        close(before_);
        close(caught_);
    }
    CapturedOutput(const CapturedOutput&) = delete;

    // Also releases the stream, so that failures of the test are shown.
    std::string Take() {
        Release();
        std::string text(std::size_t(lseek(caught_, 0, SEEK_END)), '\0');
        text.resize(std::size_t(pread(caught_, text.data(), text.size(), 0)));
        return text;
    }

private:
    void Release() {
        std::fflush(stream_);
        dup2(before_, fileno(stream_));
    }

    std::FILE* const stream_;
    const int before_, caught_;
};
