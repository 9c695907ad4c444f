#include "NativeBridge.h"

#include "persistence/store/KorvanePlayerPrefs.h"

#include <csignal>
#include <cstdlib>
#include <stdexcept>
#include <thread>

std::string NativeBridge::GetPreferencesAsJson() { return KorvanePlayerPrefs::ToJson(); }

void NativeBridge::ForceCrashNullPointer() {
    int* volatile nowhere = nullptr;
    *nowhere = 1;
}

// An exception that leaves a thread can't be caught.
void NativeBridge::ForceCrashThrowException() {
    std::jthread([] { throw std::runtime_error("Forced crash"); }).join();
}

void NativeBridge::ForceCrashRaiseException() { std::raise(SIGFPE); }
void NativeBridge::ForceCrashNative() { std::abort(); }
