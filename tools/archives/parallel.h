// Calls work with each index below count, on all processors. If several calls fail, throws the
// error of the lowest index, so that the message doesn't depend on timing.
#pragma once
#include <algorithm>
#include <atomic>
#include <exception>
#include <thread>
#include <vector>

template <class F> void RunInParallel(std::size_t count, const F& work) {
    std::vector<std::exception_ptr> errors(count);
    {
        std::atomic<std::size_t> next = 0;
        std::vector<std::jthread> hands(
            std::min<std::size_t>(count, std::max(1u, std::thread::hardware_concurrency())));
        for (std::jthread& hand : hands)
            hand = std::jthread([&] {
                for (std::size_t i; (i = next++) < count;) {
                    try {
                        work(i);
                    } catch (...) {
                        errors[i] = std::current_exception();
                    }
                }
            });
    }
    for (const std::exception_ptr& error : errors)
        if (error) std::rethrow_exception(error);
}
