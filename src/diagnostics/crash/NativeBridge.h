// What the platform does for crash reporting: returns all preferences as one text, and causes real
// crashes for tests.
#pragma once
#include <string>

struct NativeBridge {
    // As a JSON document, without credentials.
    static std::string GetPreferencesAsJson();

    // None of these returns.
    static void ForceCrashNullPointer();
    static void ForceCrashThrowException();
    static void ForceCrashRaiseException();
    static void ForceCrashNative();
};
