// The library's texts for its errors, which the app never shows.
const char* const _zip_err_str[] = {""};
const int _zip_err_type[] = {0};
const int _zip_nerr_str = 0;
