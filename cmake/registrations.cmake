# Writes a source file with the function NAME. It calls every "void Register…()" that the given
# files define, but only once per process. NAME(Container&) also calls every
# "void Register…(Container&)".
#
#   cmake -D NAME=RegisterRooms -D SOURCE=OUT.cpp -D "FILES=A/Register.cpp;B/Register.cpp" -P registrations.cmake
cmake_minimum_required(VERSION 3.25)

foreach(file ${FILES})
    file(READ ${file} text)
    string(REGEX MATCHALL "\nvoid Register[A-Za-z0-9_]*\\([^)]*\\)[ \n]*{" definitions "\n${text}")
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
            message(FATAL_ERROR "${file}: another room already has a function ${function}")
        endif()
        string(APPEND declarations "${declaration}")
    endforeach()
endforeach()
if(modules)
    set(modules "\nvoid ${NAME}(Container& c) {\n    ${NAME}();\n${modules}}\n")
endif()

# Leaves the file alone if its content hasn't changed, so that it isn't compiled again.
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
