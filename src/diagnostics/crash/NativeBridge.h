// What only the platform can do about crashes: all preferences as one text, and real faults, to see
// what comes of them.
#pragma once
#include <string>

struct NativeBridge {
    // As a document. Credentials are left out.
    static std::string GetPreferencesAsJson();

    // None of these returns.
    static void ForceCrashNullPointer();
    static void ForceCrashThrowException();
    static void ForceCrashRaiseException();
    static void ForceCrashNative();
};
