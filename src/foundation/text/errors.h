// For reports of errors.
#pragma once
#include <exception>
#include <expected>
#include <stdexcept>
#include <string>
#include <utility>

std::string MessageOf(const std::exception_ptr& error);

// Returns the value, or throws the error as an exception.
template <class T> T ValueOrThrow(std::expected<T, std::string> result) {
    if (!result) throw std::runtime_error(result.error());
    if constexpr (!std::is_void_v<T>) return std::move(*result);
}

// The current call stack, for reports: addresses that addr2line -e turns into source lines.
std::string CallStack();
