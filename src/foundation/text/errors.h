// What reports of errors say.
#pragma once
#include <exception>
#include <string>

std::string MessageOf(const std::exception_ptr& error);

// Who called whom up to here, for reports: places in the program, which addr2line -e turns into
// lines.
std::string CallStack();
