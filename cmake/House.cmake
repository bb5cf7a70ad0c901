# What every target of this project is built with. Nothing here is global, so that a project which
# adds this one as a subdirectory keeps its own flags.

find_program(FENDRIX_CCACHE ccache)

# in_house(target [FAST]): our language level and warnings; FAST targets (tools that run during the
# build) are always optimised and never sanitized.
function(in_house target)
  cmake_parse_arguments(arg "FAST" "" "" ${ARGN})
  target_compile_features(${target} PUBLIC cxx_std_20)
  set_target_properties(${target} PROPERTIES CXX_EXTENSIONS OFF)
  target_compile_options(${target} PRIVATE -Wall -Wextra -Wpedantic -Wno-missing-field-initializers)
  if(arg_FAST)
    target_compile_options(${target} PRIVATE -O2)
  elseif(FENDRIX_SANITIZE)
    target_compile_options(${target} PRIVATE -fsanitize=address,undefined -fno-sanitize-recover=undefined
                                             -fno-omit-frame-pointer)
    target_link_options(${target} PUBLIC -fsanitize=address,undefined)
  else()
    # Everything may become part of the library for Java, which shows nothing but its entry points.
    set_target_properties(${target} PROPERTIES POSITION_INDEPENDENT_CODE ON CXX_VISIBILITY_PRESET hidden
                                               VISIBILITY_INLINES_HIDDEN ON)
  endif()
  if(FENDRIX_CCACHE)
    set_target_properties(${target} PROPERTIES CXX_COMPILER_LAUNCHER ${FENDRIX_CCACHE})
  endif()
endfunction()

# fendrix_library(name file…): the target fendrix_<name>, linked as fendrix::<name>, in the file lib<name>.a. What
# another project gets of this one can't bear plain names: it may have an "engine" of its own.
function(fendrix_library name)
  add_library(fendrix_${name} STATIC ${ARGN})
  add_library(fendrix::${name} ALIAS fendrix_${name})
  set_target_properties(fendrix_${name} PROPERTIES OUTPUT_NAME ${name})
endfunction()

# sources_in(variable folder…): every source below the folders; a new file needs no list to be edited.
function(sources_in variable)
  set(all)
  foreach(folder ${ARGN})
    file(GLOB_RECURSE found CONFIGURE_DEPENDS "${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp")
    list(APPEND all ${found})
  endforeach()
  set(${variable} ${all} PARENT_SCOPE)
endfunction()
