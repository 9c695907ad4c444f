# Puts the licences of everything in the built game that others have made into a folder. They come
# from the packages of the fonts and static libraries, which game_fonts and game_module have listed
# in the property "foreign_files". The game contains no code of shared libraries, except from their
# headers. The licences of the compiler's own libraries needn't be passed on.
function(game_licences folder)
    set(packages libbox2d-dev libbullet-dev libicu-dev libstb-dev)  # their headers contain code

    get_property(files GLOBAL PROPERTY foreign_files)
    execute_process(COMMAND dpkg-query --search ${files} OUTPUT_VARIABLE owners COMMAND_ERROR_IS_FATAL ANY)
    string(REGEX MATCHALL "[^\n]+\n" owners "${owners}")  # such as "libimgui-dev:amd64: /usr/lib/…/libimgui.a"
    list(TRANSFORM owners REPLACE ":.*" "")
    list(APPEND packages ${owners})
    list(REMOVE_DUPLICATES packages)

    file(REMOVE_RECURSE ${folder})
    file(MAKE_DIRECTORY ${folder})
    foreach(package ${packages})
        set(licence /usr/share/doc/${package}/copyright)
        if(NOT EXISTS ${licence})
            message(FATAL_ERROR "The licence of the package ${package} is missing (${licence})")
        endif()
        file(COPY_FILE ${licence} ${folder}/${package}.txt)
        # For common licences, the packages only name a file with the text.
        file(STRINGS ${licence} lines REGEX "/common-licenses/")
        string(REGEX MATCHALL "/common-licenses/[A-Za-z0-9.-]*[A-Za-z0-9]" texts "${lines}")
        foreach(text ${texts})
            cmake_path(GET text FILENAME name)
            file(COPY_FILE /usr/share${text} ${folder}/${name}.txt)
        endforeach()
    endforeach()
endfunction()
