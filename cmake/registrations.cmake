# Writes a source with the function NAME: it calls every "void Register…()" that the named files define, once in a
# process. NAME(Container&) then calls every "void Register…(Container&)" too.
#
#   cmake -D NAME=RegisterRooms -D SOURCE=OUT.cpp -D "FILES=A/Register.cpp;B/Register.cpp" -P registrations.cmake
cmake_minimum_required(VERSION 3.25)

foreach(file ${FILES})
    file(READ ${file} text)
    string(REGEX MATCHALL "\nvoid Register[A-Za-z0-9_]*\\([^)]*\\) {" definitions "\n${text}")
    foreach(definition ${definitions})
        string(REGEX MATCH "Register[A-Za-z0-9_]*" function "${definition}")
        if(definition MATCHES "Container")
            set(declaration "void ${function}(Container&);\n")
            string(APPEND modules "    ${function}(c);\n")
        else()
            set(declaration "void ${function}();\n")
            string(APPEND classes "    ${function}();\n")
        endif()
        string(FIND "${declarations}" "${declaration}" known)
        if(NOT known EQUAL -1)
            message(FATAL_ERROR "${file}: another room has a function ${function} too")
        endif()
        string(APPEND declarations "${declaration}")
    endforeach()
endforeach()
if(modules)
    set(modules "\nvoid ${NAME}(Container& c) {\n    ${NAME}();\n${modules}}\n")
endif()

# What hasn't changed isn't written, and so isn't compiled again.
file(CONFIGURE OUTPUT ${SOURCE} @ONLY CONTENT
"// Written by cmake/registrations.cmake
class Container;
@declarations@
void @NAME@() {
    static bool done = false;
    if (done) return;
    done = true;
@classes@}
@modules@")
