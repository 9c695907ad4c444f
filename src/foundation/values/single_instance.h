// Base of classes that may have only one object at a time: class Shop : SingleInstance<Shop>.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

template <class T> class SingleInstance {
public:
    SingleInstance(const SingleInstance&) = delete;
    static T* Instance() { return static_cast<T*>(instance_); }  // null while there is none

protected:
    SingleInstance() {
        if (instance_) throw std::logic_error("SingleInstance already initialized: type=" + Name());
        instance_ = this;
    }
    ~SingleInstance() { instance_ = nullptr; }

private:
    static std::string Name() {
        const std::string_view function = __PRETTY_FUNCTION__;  // "... [T = Shop]"
        const std::size_t start = function.rfind("T = ") + 4;
        return std::string(function.substr(start, function.size() - 1 - start));
    }

    static inline SingleInstance* instance_ = nullptr;
};
