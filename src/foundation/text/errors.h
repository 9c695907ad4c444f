// What a caught exception says.
#pragma once
#include <exception>
#include <string>

std::string MessageOf(const std::exception_ptr& error);
