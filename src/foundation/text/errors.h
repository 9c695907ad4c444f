// What reports of errors say.
#pragma once
#include <exception>
#include <expected>
#include <stdexcept>
#include <string>
#include <utility>

std::string MessageOf(const std::exception_ptr& error);

// What went well, or its error as an exception.
template <class T> T ValueOrThrow(std::expected<T, std::string> result) {
    if (!result) throw std::runtime_error(result.error());
    if constexpr (!std::is_void_v<T>) return std::move(*result);
}

// Who called whom up to here, for reports: places in the program, which addr2line -e turns into
// lines.
std::string CallStack();
