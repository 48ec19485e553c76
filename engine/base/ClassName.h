#pragma once
#include <string>
#include <typeindex>

namespace engine {

// The full name of a class as logs and error texts print it: "pyxa.Runtime".
const std::string& className(std::type_index type);

// The same without its namespaces: "Runtime".
std::string shortClassName(std::type_index type);

template <class T>
const std::string& className() {
    return className(typeid(T));
}

}  // namespace engine
