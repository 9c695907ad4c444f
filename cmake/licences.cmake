# Puts the licences of these packages into a folder, from their own "copyright" files. Name each
# package with a font in the game's content, a static library or headers with code. The game
# contains nothing else that others have made, except for a few lines from other headers and the
# compiler's own libraries, whose licences needn't be passed on.
function(game_licences folder)
    file(REMOVE_RECURSE ${folder})
    file(MAKE_DIRECTORY ${folder})
    foreach(package ${ARGN})
        file(COPY_FILE /usr/share/doc/${package}/copyright ${folder}/${package}.txt)
    endforeach()
endfunction()
